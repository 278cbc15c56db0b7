#pragma once
#include "engine/Std.h"

struct DES_ks;

// The client's block cipher: single DES, each 8-byte block on its own. A tail shorter than a block stays as it is.
class Mivak {
  public:
    static Mivak* Instance();  // always with the built-in key

    Mivak();  // with the built-in key
    ~Mivak();
    void InitializeK(const char* key);  // the key's first 8 bytes

    // Both work on whole blocks, in place.
    void Encipher(char* data, size_t size);
    void Decipher(char* data, size_t size);

  private:
    void _run(char* data, size_t size, int direction);
    std::unique_ptr<DES_ks> m_key;
};
