#pragma once
#include "xml/XmlRow.h"

// Adds the records of a section: a file may part one list into several sections.
template <class T>
void Append(std::vector<T>& list, XmlRow section) {
    for (XmlRow row : section) list.push_back(Read<T>(row));
}
