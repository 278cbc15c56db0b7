/*
 * Each function ignores its input and passes its own name to Unbuilt, whose result it returns.
 */
#include "Classes/Logic/Cm.h"

#include "engine/Log.h"

std::string Cm::GetMD5(const std::string&) { return Unbuilt("Cm::GetMD5"); }
std::string Cm::BytesToHex(const u8*, size_t) { return Unbuilt("Cm::BytesToHex"); }
std::string CMD5::MDString(std::string_view) { return Unbuilt("CMD5::MDString"); }
