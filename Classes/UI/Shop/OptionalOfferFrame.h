#pragma once
#include "Classes/Net/NetCenter/OptionalHandler.h"
#include "Classes/UI/Common/BaseFrame.h"

// Packs whose contents the user chooses: a tab each, and places for what he takes.
class OptionalOfferFrame : public BaseFrame {
  public:
    OptionalOfferFrame(std::string layout, int places)
        : BaseFrame(std::move(layout), Frame_Centred | Frame_Form), m_places(places) {}
    using BaseFrame::Show;
    void Show(const MSG_RESP_AC_TAG_OPTIONAL_INFO* info);  // which the event's page keeps
    void Reflash(int activity);
    void Update(float seconds);
    void SelReward(std::vector<int> chosen);  // their places in the group's list
    void Server_RespAcOptionalGet(const MSG_RESP_AC_OPTIONAL_GET* message);

  protected:
    enum E_State { Ready, SoldOut, Waits, NotChosen, NoDiscount };
    void _beginUI() override;
    void _initData() override;
    virtual E_State _getState() const;
    virtual void _selGroup(int group);
    virtual void _showPrices();  // also when he has more or less of what they take
    virtual void _order();       // it is paid for
    virtual bool _isForDiamonds(const Optional_GroupInfo&) const { return true; }  // otherwise for credit
    const Optional_GroupInfo* _group() const;                                      // null: none is offered

    const MSG_RESP_AC_TAG_OPTIONAL_INFO* m_info = nullptr;
    int m_id = -1;             // of the chosen group
    bool m_isAwaited = false;  // what he has bought or drawn

  private:
    void _showChosen();
    void _buy();

    int m_places;
    std::vector<int> m_chosen;
    bool m_isOrdered = false;  // and not answered
};
