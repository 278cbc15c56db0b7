// Description files have units of their own: positions, lengths and offsets are multiplied by NodeScale::inverse.
#pragma once
#include "xml/XmlRow.h"

struct NodeScale {
    static inline float base = 1, inverse = 1;  // from the node catalogue; every node starts with the scale `base`
    static inline float panel = 1;              // the size on the map of a unit of the panels over heroes
};

inline float Scaled(const char* attribute, const XmlRow& row = xml) {
    return float(row(attribute)) * NodeScale::inverse;
}

// Description files leave out the ending of packed pictures. It is added here.
inline std::string PackedPicture(const char* attribute, const XmlRow& row = xml) {
    return std::string(row(attribute)) + ".pvr.ccz";
}
