// A number on a text that runs to its target, ever faster. Its owner calls Update in every frame.
#pragma once
#include "engine/ui/Text.h"

class NumberAnim {
public:
    MEMBER_ENUM(IncType, NONE = -1, VALUE, VALUEwithMAX, TIME)  // how it is written: 1,234   12 / 50   1H 2M
    MEMBER_ENUM(IncMode, EXP, NORMAL)                           // NORMAL: at an even speed, so much a second

    // The format is a picture of digits: "###,###".
    NumberAnim(IncType type, std::string strFormat, double min, double max, double current);
    void Init(IncType type, std::string strFormat, double min, double max, double current);
    void AddUIText(const Ref<Text>& text);

    void ChangeTo(double target);
    void ChangeDelta(double delta) { ChangeTo(fTarget + delta); }
    void Update();
    void End();  // it is there at once, but not on the text

    void SetReceiver(Callback<> callback) { m_EventTarget = std::move(callback); }  // hears each end
    void SetSpeed(float speed) { m_Speed = speed; }
    void SetIncMode(IncMode mode) { m_IncMode = mode; }

    IncType Type() const { return eType; }
    bool InChange() const { return bInChange; }
    double Current() const { return fCurrent; }
    double Min() const { return fMin; }
    double Max() const { return fMax; }
    double Target() const { return fTarget; }
    float TargetRatio() const { return RatioOf(fTarget); }
    std::string ToString() const;

    // ---- nobody calls these yet ----
    void TypeSet(IncType type) { eType = type; }
    void MaxSet(double max) { fMax = max; }
    float Ratio() const { return RatioOf(fCurrent); }

private:
    float RatioOf(double value) const { return static_cast<float>((value - fMin) / (fMax - fMin)); }
    float NextStep();
    void Write();

    bool bInChange = false;
    float fAge = 0;  // of the change, in seconds times the speed
    float fInc = 1;  // the last step
    double fTarget = 0, fMin = 0, fMax = 0, fCurrent = 0;
    IncType eType = IncType::NONE;
    std::string strFormat;
    Callback<> m_EventTarget;
    Ref<Text> UIText;
    float m_Speed = 6;
    IncMode m_IncMode = IncMode::EXP;
};
