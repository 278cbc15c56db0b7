/*
 * Computes MD5 digests of files and of texts in memory with OpenSSL. GetMD5 and MDString both feed
 * a Digest, which owns the OpenSSL context and turns the raw result into text through BytesToHex.
 * A Digest serves for one computation: Add as often as needed, then Finish once.
 */
#include "Classes/Logic/Game/Cm.h"

#include <openssl/evp.h>

#include <fstream>

namespace {

// A digest that is being computed.
class Digest {
  public:
    Digest() { EVP_DigestInit_ex(m_context.get(), EVP_md5(), nullptr); }
    void Add(const char* data, size_t size) { EVP_DigestUpdate(m_context.get(), data, size); }
    std::string Finish() {
        u8 digest[EVP_MAX_MD_SIZE];
        u32 size = 0;
        EVP_DigestFinal_ex(m_context.get(), digest, &size);
        return Cm::BytesToHex(digest, size);
    }

  private:
    std::unique_ptr<EVP_MD_CTX, decltype(&EVP_MD_CTX_free)> m_context{EVP_MD_CTX_new(), EVP_MD_CTX_free};
};

}  // namespace

std::string Cm::GetMD5(const std::string& path) {
    std::ifstream file(path, std::ios::binary);
    if (!file) return "";
    Digest digest;
    // The loop goes by gcount, not by read's result, because a short last block makes read fail:
    // 5000 bytes come as 4096 and then 904.
    char block[4096];
    while (file.read(block, sizeof block), file.gcount() > 0) digest.Add(block, file.gcount());
    return digest.Finish();
}

std::string Cm::BytesToHex(const u8* bytes, size_t count) {
    std::string text;
    for (size_t i = 0; i < count; ++i) {
        // The high half comes first and zeros are kept, so 10 gives "0a" and a byte takes two
        // characters.
        text += "0123456789abcdef"[bytes[i] >> 4];
        text += "0123456789abcdef"[bytes[i] & 15];
    }
    return text;
}

std::string CMD5::MDString(std::string_view text) {
    Digest digest;
    digest.Add(text.data(), text.size());
    return digest.Finish();
}
