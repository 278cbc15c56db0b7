/*
 * Declares the event page that owns the packs, discounts and waits of the pack screens. The
 * server's handlers fill it, and the screens read from it through GetGroup and GetDiscount, whose
 * pointers lead into the stored lists.
 */
#pragma once
#include "Classes/Net/NetCenter/OptionalHandler.h"
#include "Classes/UI/Event/ActivityExIllustrationSubFrame.h"

class ActivityExOptionalSubFrame : public ActivityExIllustrationSubFrame {
  public:
    static inline Single<ActivityExOptionalSubFrame> m_pThis;
    using Groups = std::vector<Optional_GroupInfo>;
    // An unknown event gets an empty list, which is then kept in the map.
    const Groups& GetOptionalGroupInfo(int activity) { return m_groups[activity]; }
    Optional_GroupInfo* GetGroup(int activity, int group);  // null: no such group
    // Null when the event has no discount for this group.
    Optional_DiscountInfo* GetDiscount(int activity, int group);
    void CountWaits(float seconds);  // counts down until packs can be bought again

    void Server_RespAcOptionalInfo(const MSG_RESP_AC_TAG_OPTIONAL_INFO* message);
    void Server_RespAcOptionalGroupInfo(const MSG_RESP_AC_TAG_OPTIONAL_GROUPINFO* message);
    void Server_RespAcOptionalDiscountInfo(const MSG_RESP_AC_TAG_OPTIONAL_DISCOUNTINFO* message);
    void Server_RespAcOptionalGet(const MSG_RESP_AC_OPTIONAL_GET* message);
    void Server_RespAcOptionalUpdate(const MSG_RESP_AC_OPTIONAL_UPDATE* message);
    void Server_RespAcOptionalDiscount(const MSG_RESP_AC_OPTIONAL_CHOOSE* message);
    void Server_RespAcOptionalRefresh(const MSG_RESP_AC_OPTIONAL_REFRESH* message);

  private:
    using Discounts = std::vector<Optional_DiscountInfo>;
    void _onClickButtonGo() override;

    // The screens get its address, so it must outlive their use of it.
    MSG_RESP_AC_TAG_OPTIONAL_INFO m_info{};
    std::map<int, Groups> m_groups, m_newGroups;  // by event; the new ones count from its next state on
    std::map<int, Discounts> m_discounts, m_newDiscounts;
};
