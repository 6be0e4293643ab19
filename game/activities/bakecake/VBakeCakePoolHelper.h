// Which cake a level bakes. NOT THERE YET: none.
#pragma once

class VBakeCakePoolHelper {
public:
    static int PickCake() { return 0; }
};
