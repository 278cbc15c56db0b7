#pragma once
#include "engine/Std.h"

// Where the account service answers. A request that fails goes on to the next address, which then stays in use.
class KvoUms {
  public:
    std::string CurrentUrl();
    void Next();
    size_t Count() const;

    u8 m_index = 0;
    std::string m_date;
    std::vector<std::string> m_headers = {"kq-conformity:1.0"};
};
extern KvoUms g_KvoUms;
