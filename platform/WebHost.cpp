/*
 * Takes the host out of an http or https address, and tells by it and the scheme whether others
 * can read along.
 */
#include "platform/WebHost.h"

std::string WebHostOf(const std::string& address) {
    for (const std::string_view scheme : {"https://", "http://"}) {
        if (!address.starts_with(scheme)) continue;
        const size_t end = address.find_first_of("/?#\\", scheme.size());
        const std::string host = address.substr(scheme.size(), end - scheme.size());
        return host.find('@') == host.npos ? host.substr(0, host.find(':')) : "";
    }
    return "";
}

bool IsPrivate(const std::string& address) {
    return address.starts_with("https://") || WebHostOf(address) == "127.0.0.1";
}
