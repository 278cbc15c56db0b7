#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"

union MSG_RESP_ECTYPE_REWARD;
union MSG_RESP_GETITEM_GIFT;

// A chest opens, and the player's rewards fly out of it one by one. Batches wait for one another:
//   GetRewardFrame::m_pThis->ShowRewards({{5, 112, 3}, {1, 0, 500}});
class GetRewardFrame : public BaseFrame {
  public:
    static inline Single<GetRewardFrame> m_pThis;
    GetRewardFrame() : BaseFrame("GetReward.xml", Frame_Centred | Frame_Mutex | Frame_HoldsNotices) {}

    // The source of a batch decides which buttons appear at its end.
    enum E_Source : int {
        Source_Other = -1,
        Source_Gift = 0,
        Source_GiftAgain = 1,  // the player has more gifts of this kind
        Source_SandTableEvent = 2,
        Source_Dungeon = 3,
        Source_SlotMachine = 4,
        Source_Turntable = 5,
        Source_Treasure = 7,
        Source_TenTreasures = 8,
        Source_HeroFate = 9,
        Source_League = 10,
        Source_ChoiceOfGift = 11,
        Source_ChosenGift = 12,
        Source_SandTableBoss = 13,
    };
    struct RewardItems {
        E_Source source = Source_Other;
        std::vector<T_ItemCustomData> items = {};
        std::string box = "ui/res/bag/box.png";
        u16 gift = 0;                       // the item that was opened
        std::string note = {};              // a line below the rewards
        std::function<void()> closed = {};  // called after the batch, to update the screen below
        // For treasures: the price in starlight of another draw, and the draw itself. `again` also tells the player if
        // he can't pay.
        int price = 0;
        std::function<void()> again = {};
        // For a gift with a choice: called with the index of the chosen item. The gift's content is the next batch.
        std::function<void(size_t item)> chosen = {};
    };
    void ShowRewards(const std::vector<TypeResInfoBig>& rewards, E_Source source = Source_Other,
                     const std::string& box = "", std::function<void()> closed = {}, const std::string& note = "");
    void ShowRewardItems(RewardItems batch);
    void ResetBuyBtn();                                     // after the answer to `again`
    void GoShowItem(const MSG_RESP_GETITEM_GIFT* message);  // the content of opened gifts
    void GoShowOptionalGiftItem(u16 gift);                  // the items among which the player chooses
    // call before the player's count of opened chests changes
    void GoShowEctypeReward(MSG_RESP_ECTYPE_REWARD* message);

    void Show() override;
    void Close(bool animated) override;
    // The screen is hidden while another covers it, and comes back unchanged.
    bool FallToBottom(BaseFrame* above, BaseFrame* pushed) override { return _hideBelow(above, pushed); }
    bool RiseToTop(BaseFrame* above, BaseFrame* popped) override { return _showAgain(above, popped, true); }

  private:
    enum E_Phase { Phase_Idle, Phase_Opening, Phase_Revealed };
    struct GiftItemUI {
        D_Canvas* node;
        engine::Point layout, home;  // home: the item's resting place in this batch
    };

    void _initUI() override;
    void _setText() override;
    void _initData() override;

    void _next();
    void _initBox();
    bool _isLarge() const;
    float _openScale() const;
    engine::Point _openPlace() const;
    void _boxFlyEnd();
    size_t _count() const;  // number of visible items
    void _placeSlots();
    void _updateItemTimer(float);
    void _showNextItem(size_t index);
    void _itemFlyEnd(size_t index);
    void _flyAllItemsEnd();
    const char* _bar();
    void _showBar(const char* bar);
    void _clearAllEffect();

    void _exit(bool animated);
    void _stopClosing();
    void _closeActionEnd();
    void _countGifts();
    void _continueBuyLottery();
    void _continueUseItem();
    void _continueOpenGift();
    void _choose(size_t item);
    void _goShowOpAdd();
    void _initDetails();
    bool _showDetails(const T_ItemCustomData& reward);  // false: it has a window of its own

    std::deque<RewardItems> m_store;
    RewardItems m_batch;  // the visible batch
    E_Phase m_phase = Phase_Idle;
    size_t m_revealed = 0;
    static constexpr size_t Nothing = SIZE_MAX;
    size_t m_choice = Nothing;
    int m_idleTicks = 0;
    std::vector<GiftItemUI> m_slots;
    engine::Point m_boxHome;
};
