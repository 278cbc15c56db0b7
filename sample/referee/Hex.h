// Records of the game as text, for the lines between the server and its referee.
#pragma once
#include <json/json.h>

#include <string>
#include <string_view>
#include <vector>

namespace referee {

// Writes bytes as lowercase hex and reads them back, singly or in lists for JSON. Each byte takes
// two digits, the high half first, so byte 10 becomes "0a".
inline std::string hexOf(std::string_view bytes) {
    std::string text;
    // A signed char would make bytes from 128 on negative, and so the index too.
    for (const unsigned char byte : bytes) {
        text += "0123456789abcdef"[byte >> 4];
        text += "0123456789abcdef"[byte & 15];
    }
    return text;
}

inline Json::Value hexListOf(const std::vector<std::string>& records) {
    Json::Value list(Json::arrayValue);
    for (const std::string& record : records) list.append(hexOf(record));
    return list;
}

inline std::string bytesOf(std::string_view hex) {
    std::string bytes;
    // Goes by pairs: "0aff" gives the bytes 10 and 255. A single digit left at the end is dropped.
    for (size_t i = 0; i + 1 < hex.size(); i += 2) bytes += char(std::stoi(std::string(hex.substr(i, 2)), nullptr, 16));
    return bytes;
}

inline std::vector<std::string> bytesOfList(const Json::Value& list) {
    std::vector<std::string> records;
    for (const Json::Value& hex : list) records.push_back(bytesOf(hex.asString()));
    return records;
}

}  // namespace referee
