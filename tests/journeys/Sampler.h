// Looks twice a millisecond at what this thread does, and tells how long it has computed.
#pragma once
#include <string>

class Sampler {
public:
    static void Open();
    static void Begin();
    static double End();  // milliseconds since Begin

    // The ways down that took most of that time: "Outer > inner 70 % (innermost 40 %, another 20 %)".
    static std::string WhatItDid();
};
