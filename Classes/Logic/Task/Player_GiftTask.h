#pragma once
#include "Classes/Logic/Player/My.h"

struct GiftTask;
struct MSG_RESP_GIFTTASK_SUBCOMMENT_TEMP;
struct T_GetGiftTaskCommentInfo;
union MSG_RESP_BUYGIFT;
union MSG_RESP_GAINGIFTTASKREWARD;
union MSG_RESP_GIFTTASKCOMMENT;
union MSG_RESP_GIFTTASKDETAILCOMMENT;
union MSG_RESP_GIFTTASKINFO;
union MSG_RESP_GIFTTASKSTATUS;
union MSG_RESP_GIFTTASKSUBCOMMENT;
union MSG_RESP_GIFTTASK_EXTENDURLINFO;
union MSG_RESP_GIFTTASK_MAINTEXT;
union MSG_RESP_NP_GIFTSTATUS;
union MSG_RESP_SUBSCRIBE_INFO;
union MSG_RESP_UPDATEGIFTTASKINFO;
union MSG_RESP_VDTASKINFO;
union MSG_RESP_VDTASKREWARD_GAIN;

// A line beside the subscription: a text by its id, or an address that it links to.
struct T_TextIdInfo {
    bool isLink = false;
    int textId = 0;
    std::string text{};
    bool operator==(const T_TextIdInfo&) const = default;
};

struct Subscription {
    int task = 0;            // 0: no subscription is offered
    int product = 0;         // the store's number for buying the gift without a subscription
    bool isClaimed = false;  // true: today's gift was claimed
    std::vector<T_TextIdInfo> texts{};
};

// The offers of the Gift bags window. GiftTaskHandler.h describes their parts.
class Player_GiftTask {
  public:
    static bool IsShowGift();              // true if this edition has gifts
    void DoRequestGiftTaskInfo(int shop);  // shop: 1 where starlight is sold, 2 where diamonds are sold
    bool IsGiftInfoComplete();             // true: all offers have arrived
    void ForgetGiftInfo();                 // the next time the window opens, it asks the server again

    const std::vector<T_GetGiftTaskCommentInfo>& GetGiftTaskComments();  // in the order in which they came
    const T_GetGiftTaskCommentInfo* GetGiftTaskComment(int mark);        // here and below null: there is no such offer
    const GiftTask* GetGiftTask(int id);
    const MSG_RESP_GIFTTASK_SUBCOMMENT_TEMP* GetSubConmmentByTaskId(int id);
    const GiftTask* GetContinuityCurGiftTask(int mark);  // the open step of gifts that follow one another
    std::string GetGiftTaskMainText(int tab);
    const MSG_RESP_GIFTTASKDETAILCOMMENT* GetGiftTaskDetailComment(int mark);
    const MSG_RESP_GIFTTASK_EXTENDURLINFO* GetGiftTaskExtendUrlInfo(int task);
    const Subscription& GetSubscription();

    // ---- entrances on the main screen
    bool HasGiftBag();
    bool HasGiftActivity();
    bool HasFreeGift();
    bool HasGiftReward();  // true: a free gift can be claimed
    int GetGiftEntranceIcon();
    int GetActivityEntranceIcon();
    void SetActivityEntranceIcon(int icon);  // 0: the usual icon

    void RefreshGiftDailyData();
    void _giftTaskUpdate(float seconds);
    void _clearGiftTask();

    void Server_RespGiftTaskStatus(const MSG_RESP_GIFTTASKSTATUS* message);
    void Server_RespNpStatus(const MSG_RESP_NP_GIFTSTATUS* message);
    void Server_RespGiftTaskComment(const MSG_RESP_GIFTTASKCOMMENT* message);
    void Server_RespGiftTaskSubComment(const MSG_RESP_GIFTTASKSUBCOMMENT* message);
    void Server_RespGiftTaskInfo(const MSG_RESP_GIFTTASKINFO* message);
    void Server_RespUpdateGiftTaskInfo(const MSG_RESP_UPDATEGIFTTASKINFO* message);
    void Server_RespGiftTaskDetailComment(const MSG_RESP_GIFTTASKDETAILCOMMENT* message);
    void Server_RespGiftTaskExtendUrlInfo(const MSG_RESP_GIFTTASK_EXTENDURLINFO* message);
    void Server_RespGiftTaskMainText(const MSG_RESP_GIFTTASK_MAINTEXT* message);
    void Server_RespGainGiftTaskReward(const MSG_RESP_GAINGIFTTASKREWARD* message);
    void Server_RespBuyGift(const MSG_RESP_BUYGIFT* message);
    void Server_SubscriptionTextListInfo(const MSG_RESP_SUBSCRIBE_INFO* message);
    void Server_RespGiftAdsListInfo(const MSG_RESP_VDTASKINFO* message);
    void Server_RespGiftAdsItem(const MSG_RESP_VDTASKREWARD_GAIN* message);

  private:
    void _removeMark(int mark);
    bool _refreshMarkStatus(const std::vector<int>& marks);
};
