// Requests to the maker's account service, and its answers.
#pragma once
#include <json/value.h>

#include "engine/Std.h"

namespace engine {
struct HttpResponse;
}

std::string UrlEncode(std::string_view text);
std::string UrlEncodeKey(std::string_view key);  // keys and tokens may come fit for an address: their escapes stay

// The endpoint at the address in use, with its values escaped: accountUrl("CheckHasBind", {{"m_id", "77"}})
std::string accountUrl(const char* endpoint, std::initializer_list<std::pair<std::string_view, std::string>> query);

// What came back. Missing values read as "" and 0.
class AccountReply {
  public:
    explicit AccountReply(const engine::HttpResponse& response);
    std::optional<int> errorCode() const { return m_errorCode; }  // 0: success
    std::string text(const char* name) const;
    i64 number(const char* name) const { return atoll(text(name).c_str()); }
    bool has(const char* name) const { return m_fields.isMember(name); }

  private:
    std::optional<int> m_errorCode;
    Json::Value m_fields{Json::objectValue};
};
