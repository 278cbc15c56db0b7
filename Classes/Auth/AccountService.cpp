/*
 * Builds the addresses of account requests and reads the JSON that comes back. accountUrl picks an
 * escaper for each value, and AccountReply reduces an answer to an optional error code and a flat
 * set of fields, so callers needn't check the JSON themselves.
 */
#include "Classes/Auth/AccountService.h"

#include "Classes/Auth/KvoUms.h"
#include "Classes/Logic/Tools/Tool_Text.h"
#include "engine/Format.h"
#include "engine/Http.h"

std::string UrlEncode(std::string_view text) {
    std::string encoded;
    for (u8 byte : text) {
        // Bytes from 0x80 up skip isalnum, whose answer there depends on the locale; é in UTF-8
        // goes out as %C3%A9.
        if (byte < 0x80 && (isalnum(byte) || std::string_view("-._~").find(byte) != std::string_view::npos))
            encoded += char(byte);
        else
            encoded += byte == ' ' ? "+" : engine::format("%%%02X", byte);
    }
    return encoded;
}

std::string UrlEncodeKey(std::string_view key) {
    std::string encoded;
    // A '%' with two hex digits after it stays, and the digits follow as plain characters; a lone
    // one is escaped. So "a%2Fb+" becomes "a%2Fb%2B" and "5%" becomes "5%25".
    for (size_t i = 0; i < key.size(); ++i) {
        const bool isEscape =
            key[i] == '%' && i + 2 < key.size() && isxdigit(u8(key[i + 1])) && isxdigit(u8(key[i + 2]));
        encoded += isEscape ? "%" : UrlEncode(key.substr(i, 1));
    }
    return encoded;
}

std::string accountUrl(const char* endpoint, std::initializer_list<std::pair<std::string_view, std::string>> query) {
    std::string url = g_KvoUms.CurrentUrl() + "/public/" + endpoint;
    char separator = '?';
    for (auto& [name, value] : query) {
        url += separator;
        const bool isKey = name.ends_with("_key") || name.ends_with("_token");
        url += std::string(name) + "=" + (isKey ? UrlEncodeKey(value) : UrlEncode(value));
        separator = '&';
    }
    return url;
}

AccountReply::AccountReply(const engine::HttpResponse& response) {
    Json::Value reply;
    // A failed request or unreadable body leaves the error code unset rather than 0, so a test for
    // errorCode() == 0 fails.
    if (!response.succeeded || !CreateJsonValue(response.body, reply) || !reply.isObject()) return;
    if (reply["errCode"].isInt()) m_errorCode = reply["errCode"].asInt();
    const Json::Value& result = reply["result"];
    if (!result.isObject()) return;
    // Some answers keep their values one step deeper, under "0".
    const Json::Value& fields = result.isMember("0") ? result["0"] : result;
    if (fields.isObject()) m_fields = fields;
}

std::string AccountReply::text(const char* name) const {
    const Json::Value& value = m_fields[name];
    return value.isString() || value.isIntegral() ? value.asString() : "";
}
