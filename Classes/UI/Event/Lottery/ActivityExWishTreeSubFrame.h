/*
 * Joins the tree's state, kept by LotteryPage, with the groups of wishes that arrive in an answer
 * of their own. A ribbon holds just a group id and a wish number, which GetWish turns into a
 * reward.
 */
#pragma once
#include "Classes/Net/NetCenter/WishTreeHandler.h"
#include "Classes/UI/Event/Lottery/LotteryPage.h"
#include "Classes/UI/Event/Lottery/WishTreeFrame.h"

class ActivityExWishTreeSubFrame : public LotteryPage<MSG_RESP_AC_TAG_WISHTREE_INFO, WishTreeFrame> {
  public:
    static inline Single<ActivityExWishTreeSubFrame> m_pThis;
    // The wishes that a ribbon can take; an empty group if there is none with that id.
    const WishTreeGroup& GetGroup(u8 id) const;
    // Empty if the ribbon has no wish or its group doesn't hold that number.
    std::optional<TypeResInfoBig> GetWish(const WishTreeWish& ribbon) const;
    const MSG_RESP_AC_TAG_WISHTREE_GROUPINFO& GetGroups() const { return m_groups; }

    void Server_RespWishTreeInfo(const MSG_RESP_AC_TAG_WISHTREE_INFO* message);
    void Server_RespWishTreeGroupInfo(const MSG_RESP_AC_TAG_WISHTREE_GROUPINFO* message) { m_groups = *message; }
    void Server_RespWishTreeSelect(const MSG_RESP_WISHTREE_SELECT* message);
    void Server_RespWishTreeGet(const MSG_RESP_WISHTREE_GET* message);
    void Server_RespWishTreeRefresh(const MSG_RESP_WISHTREE_REFRESH* message);

  private:
    bool _isOver(int result);
    // Replaced whole by a group answer, so references from GetGroup show the new content
    // afterwards.
    MSG_RESP_AC_TAG_WISHTREE_GROUPINFO m_groups{};
};
