#pragma once
#include "Classes/Net/NetCenter/OptionalHandler.h"
#include "Classes/UI/Common/BaseFrame.h"

// Pack your own: packs whose contents the player chooses, a tab each.
class OptionalOfferFrame : public BaseFrame {
  public:
    // left: the label that tells how often the pack may still be bought
    OptionalOfferFrame(std::string layout, int places, const char* left)
        : BaseFrame(std::move(layout), Frame_Centred | Frame_HoldsNotices), m_places(places), m_left(left) {}
    using BaseFrame::Show;
    void Show(const MSG_RESP_AC_TAG_OPTIONAL_INFO* info);  // info: belongs to the event's page
    bool RiseToTop(BaseFrame* above, BaseFrame* popped) override;
    void Reflash(int activity);
    void Update(float seconds);
    void SelReward(std::vector<int> chosen);  // chosen: indices in the group's list
    void Server_RespAcOptionalGet(const MSG_RESP_AC_OPTIONAL_GET* message);

  protected:
    enum E_State { Ready, SoldOut, Waits, NotChosen, NoDiscount };
    void _beginUI() override;
    void _initData() override;
    virtual E_State _getState() const;
    virtual void _selGroup(int group);
    virtual void _showPrices();  // also after a change of the player's money
    virtual void _order();       // after the purchase was confirmed
    // false: the pack is sold for starlight
    virtual bool _isForDiamonds(const Optional_GroupInfo&) const { return true; }
    virtual void _showChosen();
    const Optional_GroupInfo* _group() const;  // null: no pack is offered

    const MSG_RESP_AC_TAG_OPTIONAL_INFO* m_info = nullptr;
    int m_id = -1;             // id of the chosen group
    bool m_isAwaited = false;  // a bought or drawn reward is awaited

  private:
    void _buy();

    int m_places;
    const char* m_left;
    std::vector<int> m_chosen;
    bool m_isOrdered = false;  // an order was sent, and not answered yet
};
