// What a feature does when something about the player's alliance changes, beside that feature:
//   static const OnConsortiaNews s_boss({News_BossOpens, News_BossCloses}, [](const auto& news) { ... });
// The player's own record is up to date by then.
#pragma once
#include "Classes/Net/NetCenter/ConsortiaRecord.h"

class OnConsortiaNews {
  public:
    using Hear = void (*)(const MSG_RESP_CONSORTIACHATBRO& news);
    OnConsortiaNews(std::initializer_list<E_ConsortiaNews> kinds, Hear hear);
    static void Tell(E_ConsortiaNews kind, const MSG_RESP_CONSORTIACHATBRO& news);
};
