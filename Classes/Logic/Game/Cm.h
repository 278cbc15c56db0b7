#pragma once
#include "engine/Std.h"

// MD5 digests as 32 lower-case hexadecimal characters.
class Cm {
  public:
    static std::string GetMD5(const std::string& path);  // of a file; "" when it cannot be opened
    static std::string BytesToHex(const u8* bytes, size_t count);
};

class CMD5 {
  public:
    static std::string MDString(std::string_view text);
};
