#pragma once
#include "xml/XmlRow.h"

// For files in which an attribute that is left out repeats the number that was read last.
class KeptNumber {
  public:
    i32 operator()(XmlRow row, const char* attribute) {
        if (row.has(attribute)) m_last = row(attribute);
        return m_last;
    }

  private:
    i32 m_last = 0;
};
