// The labels with which a dialog describes a save: how far it is, from when, and what it holds.
#pragma once

class VUserData;

struct SaveSummary {
    Ref<Text> level, time, gems, coins, house;
    Ref<Image> housePicture;
    void Show(const VUserData& save, const char* levelText) const;
};
