// The version of the content. NOT THERE YET: no update brings another.
#pragma once

class VOTAConfig {
public:
    static inline int CurrentOTAVersion = 430;
};
