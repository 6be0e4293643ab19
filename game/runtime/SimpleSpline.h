// A smooth way through points; closed when the last one is the first. Nobody uses it yet.
#pragma once
#include "engine/core/List.h"
#include "engine/core/Vector.h"

class SimpleSpline {
public:
    void AddPoint(const Vector3& p) {
        mPoints.push_back(p);
        changed();
    }
    void Clear() {
        mPoints.clear();
        mTangents.clear();
    }
    void RecalcTangents();
    int GetNumPoints() const { return mPoints.Count(); }

    Vector3 Interpolate(float t) const;  // of the whole way
    Vector3 Interpolate(int fromIndex, float t) const;

    void UpdatePoint(int index, const Vector3& value) {
        mPoints[static_cast<size_t>(index)] = value;
        changed();
    }
    void SetAutoCalculate(bool autoCalc) { mAutoCalc = autoCalc; }  // else RecalcTangents after the last change
    const Vector3& getPoint(int index) const { return mPoints[static_cast<size_t>(index)]; }

private:
    void changed() {
        if (mAutoCalc) RecalcTangents();
    }
    bool mAutoCalc = true;
    List<Vector3> mPoints, mTangents;
};
