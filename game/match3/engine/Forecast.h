// Plays messages on the board to learn what they will do. When it ends, the board, the goal, the flow and the clocks
// are as it found them. Forecasts may lie in each other.
#pragma once
#include "game/match3/engine/VEraseFlow.h"

namespace VMatch3 {
class Forecast {
public:
    explicit Forecast(VEraseFlow& flow);
    ~Forecast();
    Forecast(const Forecast&) = delete;

    bool Remove(VEraseElement& e);    // false when it is gone already
    void Play(const Msgs& messages);  // with all that follows from them

    // Tells what each message does, and nothing happens to the board by itself. A wave stands for a tick of delay. It
    // stops when `seen` answers true.
    using Seen = std::function<bool(const VEraseMsgResponse&)>;
    static void DealPatterns(const Msgs& patterns, VEraseFlow& flow, const Seen& seen);
    static bool MakesJam(const VEraseMsgResponse::GenData& gen, const VEraseMap& map);

private:
    struct Change {
        VEraseElement* element;
        bool isPlaced;
    };
    VEraseElement& place(VElementName name, VCoordinate co, std::string_view param = {},
                         VCellShape shape = VCellShape::CENTER);
    void apply(const VEraseMsgResponse& response);

    VEraseFlow& flow_;
    VEraseMap& map_;
    VEraseGoal& goal_;
    List<Change> changes_;  // undone from the last one on
    struct Marked {
        VEraseElement* element = nullptr;
        VEraseElement::Marks marks{};
    };
    static inline std::vector<Marked> marks_;  // of all running forecasts, the innermost last
    const size_t firstMark_ = marks_.size();
    const List<VLevelTargetData> progress_;
    const bool wasEmptyAnim_, wereDropStatesStale_;
    const PlayCounters counters_;
    const List<VCoordinate> presetPlaneTargets_;
};
}  // namespace VMatch3
