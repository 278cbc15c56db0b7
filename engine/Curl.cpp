/*
 * Prepares curl transfers that share one text of certificates, joined from the device's folders at
 * the first call and kept from then on.
 */
#include "engine/Curl.h"

#include <filesystem>

#include "engine/Files.h"

namespace engine {

static std::string readAuthorities() {
    std::string all;
    std::error_code ignored;
    for (const std::string& folder : authorityFolders) {
        for (const auto& file : std::filesystem::directory_iterator(folder, ignored))
            all.append(Files::instance()->read(file.path()).value_or("")) += '\n';
        if (!all.empty()) break;
    }
    return all;
}

CURL* openTransfer() {
    static std::string authorities = readAuthorities();
    CURL* transfer = curl_easy_init();
    curl_easy_setopt(transfer, CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(transfer, CURLOPT_PROTOCOLS_STR, "http,https");
    // Curl only borrows these bytes, so they must outlive the transfer; the static text does.
    const curl_blob blob{authorities.data(), authorities.size(), CURL_BLOB_NOCOPY};
    if (!authorities.empty()) curl_easy_setopt(transfer, CURLOPT_CAINFO_BLOB, &blob);
    return transfer;
}

}  // namespace engine
