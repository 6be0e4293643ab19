// A YAML text as it is written. What its words mean is for the reader to say.
#pragma once
#include <string>
#include <vector>

struct Yaml {
    enum Kind : char { Nothing, Plain, Quoted, List, Map } kind = Nothing;
    int line = 1;
    std::string text;
    std::vector<Yaml> items;
    struct Pair;
    std::vector<Pair> pairs;  // of a map, in order

    static Yaml Read(const std::string& text);  // raises an Error that begins with the line
};

struct Yaml::Pair {
    Yaml key, value;
};
