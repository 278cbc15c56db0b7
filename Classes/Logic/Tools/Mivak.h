#pragma once
#include "engine/Std.h"

struct DES_ks;

// The client's block cipher: single DES, each 8-byte block on its own. A tail shorter than a block stays as it is.
class Mivak {
  public:
    static Mivak* Instance();  // always with the built-in key
    static void Release();

    Mivak();  // the built-in key, in set 0
    ~Mivak();
    void InitializeK(const char* key, u32 set);  // the key's first 8 bytes
    void EMivak(const char* block, u32 set);
    void DMivak(const char* block, u32 set);
    const char* GetCiphertextInBytes() const { return m_cipher.data(); }
    std::string GetCiphertextInBinary() const;
    std::string GetCiphertextInHex() const;
    const char* GetPlaintext() const { return m_plain.data(); }  // 8 bytes, which may contain zeros, and a closing zero

    // Encrypts whole blocks in place, with the key of set 0.
    void Encipher(char* data, size_t size);
    void Decipher(char* data, size_t size);

  private:
    std::unique_ptr<DES_ks[]> m_keys;
    std::array<char, 8> m_cipher = {};
    std::array<char, 9> m_plain = {};
};
