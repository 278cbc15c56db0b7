/*
 * Brings the player's own alliance record up to date when news of the alliance arrives, then tells
 * the listeners. The handler first takes the values that it reads from news of every kind, then
 * either leaves the alliance or lets apply change the fields that belong to the kind. Listeners
 * register by constructing an OnConsortiaNews and are called after the record has changed, so they
 * can read the new state from it.
 */
#include "Classes/Logic/Alliance/ConsortiaNews.h"

#include "Classes/DBC/StaticDB_Corps.h"
#include "Classes/Logic/Alliance/AllianceEvents.h"
#include "Classes/Logic/Alliance/Player_Consortia.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/GuildWar/Player_GVG.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/Saturate.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Net/Message.h"

static std::multimap<int, OnConsortiaNews::Hear>& listeners() {
    // Built on first use, so OnConsortiaNews objects that are static in other files can register
    // before main starts.
    static std::multimap<int, OnConsortiaNews::Hear> all;
    return all;
}

OnConsortiaNews::OnConsortiaNews(std::initializer_list<E_ConsortiaNews> kinds, Hear hear) {
    for (E_ConsortiaNews kind : kinds) listeners().emplace(kind, hear);
}

void OnConsortiaNews::Tell(E_ConsortiaNews kind, const MSG_RESP_CONSORTIACHATBRO& news) {
    // Listeners of one kind are called in the order in which they registered.
    const auto [first, last] = listeners().equal_range(kind);
    for (auto hear = first; hear != last; ++hear) hear->second(news);
}

static void apply(const MSG_RESP_CONSORTIACHATBRO& news, MSG_RESP_CONSORTIAMYSELF& own) {
    constexpr int Donated = 116121;
    const bool isAboutMe = news.user == GetUserId();
    switch (news.kind) {
        case News_Joined:
            ++own.memberCount;
            break;
        case News_Left:
            --own.memberCount;
            break;
        case News_Donated:
            if (!isAboutMe) break;
            // The sum is made in 64 bits, so it can't overflow before Saturate sees it.
            own.donation = Saturate(i64{own.donation} + news.amount);
            my<Player_Consortia>()->AddTodayDonation(news.amount);
            ShowMsg(Donated);
            break;
        case News_Settings:
            own.joinPower = news.joinPower;
            own.bannerId = news.bannerId;
            own.needAudit = news.needAudit;
            own.SetNotice(news.notice());
            break;
        case News_Leader:
            own.leaderUserId = news.newLeader;
            own.leaderHead = news.leaderHead;
            own.SetLeaderName(news.leaderName());
            // The new leader is checked first. Otherwise, news about this player means that the
            // post passed to someone else, and he becomes a member.
            if (news.newLeader == GetUserId())
                own.post = Post_Leader;
            else if (isAboutMe)
                own.post = Post_Member;
            break;
        case News_BossOpens:
        case News_BossCloses:
            own.bossOpen = news.kind == News_BossOpens;
            break;
        case News_Post:
            if (isAboutMe) own.post = news.post;
            break;
        case News_Name:
            own.SetName(news.name());
            // News of a new name carries the eraser stock as well.
            [[fallthrough]];
        case News_Erasers:
            own.eraseStock = news.eraseStock;
            break;
        case News_City:
            // The whole struct is replaced; its last field isn't taken from the news, so the old
            // value is put back.
            own.domain = {news.defenceLevel, news.rewardLevel, news.challengesToday, news.reportLevel,
                          news.reportTime,   news.replayId,    own.domain.unnamed504};
            break;
        case News_Technology:
        case News_Technology + 1:
        case News_Technology + 2:
            own.tech = news.tech;
            break;
        case News_Bargain:
            own.bargain = news.bargain;
            break;
    }
}

void Player_Consortia::Server_RespConsortiaChatBro(MSG_RESP_CONSORTIACHATBRO* news) {
    PlayerBase* player = GetMainPlayer();
    MSG_RESP_CONSORTIAMYSELF& own = *player->GetConsortiaMySelf();
    own.wealth = news->wealth;
    own.level = news->level;
    if (own.tech.state != news->tech.state) {
        own.tech.state = news->tech.state;
        RefreshRecordIn(news->tech.refreshTime);
    }
    // When there is no entry for the next number, memberMax keeps its value.
    if (const T_ConsortiaLevelInfo* level = StaticDB::GetConsortiaLvlInfo(own.level + 1))
        own.memberMax = i16(level->LeaguerNum);
    // A player who leaves himself skips apply, so memberCount isn't lowered here, and listeners
    // hear News_Out instead of News_Left.
    const bool isOut = news->kind == News_Left && news->user == GetUserId();
    if (isOut)
        _leaveConsortia();
    else
        apply(*news, own);
    Player_GVG::m_pThis->SyncPost();
    OnConsortiaNews::Tell(isOut ? News_Out : E_ConsortiaNews(news->kind), *news);
    if (isOut || news->kind == News_Settings || news->kind == News_Name || news->kind == News_BossOpens ||
        news->kind == News_BossCloses)
        player->UpdateConsortiaBuilding();
    if (news->kind >= News_Technology && news->kind < News_Technology + 3) NC::Notify(AllianceChanged);
    // Listeners for any news come last, after those for the kind and after AllianceChanged.
    OnConsortiaNews::Tell(News_Any, *news);
}

RESP(2257, ConsortiaChatBro, Player_Consortia);
