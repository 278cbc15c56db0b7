/*
 * Runs DES over a buffer in place, one block after another, with a key schedule that is computed
 * once per key. Both directions share one loop.
 */
#include "Classes/Logic/Tools/Mivak.h"

#define OPENSSL_SUPPRESS_DEPRECATED  // single DES is what the game's servers speak
#include <openssl/des.h>

#include "Classes/Logic/Tools/Single.h"

static Single<Mivak> s_shared;

Mivak* Mivak::Instance() { return s_shared; }

Mivak::Mivak() : m_key(new DES_key_schedule{}) {
    // The ninth byte is the closing zero.
    static_assert(sizeof BUILT_IN_KEY == 9, "the built-in key has 8 characters");
    InitializeK(BUILT_IN_KEY);
}
Mivak::~Mivak() = default;

void Mivak::InitializeK(const char* key) {
    DES_cblock bytes;
    // Reads 8 bytes whatever the text's length, so a shorter key must not be passed.
    std::memcpy(bytes, key, sizeof bytes);
    DES_set_key_unchecked(&bytes, m_key.get());
}

void Mivak::_run(char* data, size_t size, int direction) {
    // Of 20 bytes, two blocks are changed and the last 4 stay.
    for (DES_cblock block; size >= sizeof block; data += sizeof block, size -= sizeof block) {
        std::memcpy(block, data, sizeof block);
        DES_ecb_encrypt(&block, &block, m_key.get(), direction);
        std::memcpy(data, block, sizeof block);
    }
}

void Mivak::Encipher(char* data, size_t size) { _run(data, size, DES_ENCRYPT); }
void Mivak::Decipher(char* data, size_t size) { _run(data, size, DES_DECRYPT); }
