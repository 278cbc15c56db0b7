// Description files measure in units of their own: positions, lengths and offsets are multiplied by NodeScale::inverse.
#pragma once
#include "xml/XmlRow.h"

struct NodeScale {
    static inline float base = 1, inverse = 1;  // from the node catalogue; every display node starts at the base scale
};

inline float Scaled(const char* attribute, const XmlRow& row = xml) {
    return float(row(attribute)) * NodeScale::inverse;
}

// Pictures are named without the ending that their packed form has.
inline std::string PackedPicture(const char* attribute, const XmlRow& row = xml) {
    return std::string(row(attribute)) + ".pvr.ccz";
}
