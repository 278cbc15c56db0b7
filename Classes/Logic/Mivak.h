#pragma once
#include "Classes/Logic/Single.h"
#include "engine/Std.h"

// The client's block cipher: single DES, each 8-byte block on its own. A tail shorter than a block stays plain.
class Mivak {
  public:
    static constexpr size_t Block = 8;

    static Mivak* Instance();  // keyed with the built-in key
    static void Release();

    Mivak();                                     // the built-in key, in set 0
    void InitializeK(const char* key, u32 set);  // the key's first 8 bytes
    void EMivak(const char* block, u32 set);
    void DMivak(const char* block, u32 set);
    const char* GetCiphertextInBytes() const { return m_cipher.data(); }
    std::string GetCiphertextInBinary() const;
    std::string GetCiphertextInHex() const;
    const char* GetPlaintext() const { return m_plain.data(); }  // 8 bytes, which may be zeros, and a zero

    void Encipher(char* data, size_t size);  // whole blocks in place, with set 0
    void Decipher(char* data, size_t size);

  private:
    using Subkeys = std::array<u64, 16>;
    std::array<Subkeys, 2> m_keys = {};
    std::array<char, Block> m_cipher = {};
    std::array<char, Block + 1> m_plain = {};
};
