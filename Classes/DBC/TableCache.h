// Binary copies of parsed tables, for packages that come without the XML file.
#pragma once
#include "xml/ByteReader.h"

std::string ReadCache(const std::string& name);  // "" when there is no copy
void WriteCache(const std::string& name, const std::string& data);
