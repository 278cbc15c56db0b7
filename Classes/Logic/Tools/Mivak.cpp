#include "Classes/Logic/Tools/Mivak.h"

#define OPENSSL_SUPPRESS_DEPRECATED  // single DES is what the game's servers speak
#include <openssl/des.h>

#include "Classes/Logic/Game/Cm.h"
#include "Classes/Logic/Tools/Single.h"
#include "Classes/Logic/Tools/Tool_Text.h"

static Single<Mivak> s_shared;

static void run(const DES_key_schedule& key, const char* from, char* to, int direction) {
    DES_cblock in, out;
    std::memcpy(in, from, sizeof in);
    DES_ecb_encrypt(&in, &out, const_cast<DES_key_schedule*>(&key), direction);
    std::memcpy(to, out, sizeof out);
}

Mivak* Mivak::Instance() { return s_shared; }
void Mivak::Release() { s_shared.Release(); }

Mivak::Mivak() : m_keys(new DES_key_schedule[2]{}) {
    static_assert(sizeof BUILT_IN_KEY == 9, "the built-in key has 8 characters");
    InitializeK(BUILT_IN_KEY, 0);
}
Mivak::~Mivak() = default;

void Mivak::InitializeK(const char* key, u32 set) {
    DES_cblock bytes;
    std::memcpy(bytes, key, sizeof bytes);
    DES_set_key_unchecked(&bytes, &m_keys[set]);
}

void Mivak::EMivak(const char* block, u32 set) { run(m_keys[set], block, m_cipher.data(), DES_ENCRYPT); }
void Mivak::DMivak(const char* block, u32 set) { run(m_keys[set], block, m_plain.data(), DES_DECRYPT); }

std::string Mivak::GetCiphertextInBinary() const {
    std::string text;
    for (u8 byte : m_cipher)
        for (int bit = 7; bit >= 0; --bit) text += byte >> bit & 1 ? '1' : '0';
    return text;
}

std::string Mivak::GetCiphertextInHex() const {
    return Tool_ToUpperCase(Cm::BytesToHex(reinterpret_cast<const u8*>(m_cipher.data()), m_cipher.size()));
}

void Mivak::Encipher(char* data, size_t size) {
    for (size_t i = 0; i + 8 <= size; i += 8) run(m_keys[0], data + i, data + i, DES_ENCRYPT);
}

void Mivak::Decipher(char* data, size_t size) {
    for (size_t i = 0; i + 8 <= size; i += 8) run(m_keys[0], data + i, data + i, DES_DECRYPT);
}
