// Description files have units of their own: positions, lengths and offsets are multiplied by NodeScale::inverse.
#pragma once
#include "xml/XmlRow.h"

struct NodeScale {
    static inline float base = 1, inverse = 1;  // from the node catalogue; every node starts with the scale `base`
};

inline float Scaled(const char* attribute, const XmlRow& row = xml) {
    return float(row(attribute)) * NodeScale::inverse;
}

// Returns the picture's name without the ending of its packed form.
inline std::string PackedPicture(const char* attribute, const XmlRow& row = xml) {
    return std::string(row(attribute)) + ".pvr.ccz";
}
