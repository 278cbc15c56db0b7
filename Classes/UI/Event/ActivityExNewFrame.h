#pragma once
#include "Classes/Net/NetCenter/ActivityHandler.h"
#include "Classes/UI/Common/FormBase2.h"
#include "uitoolkit/D_ListBox_Binder.h"

class ActivityExBaseSubFrame;

// The events that run now: their types above, on the left those of a type, and the page of the chosen one.
class ActivityExNewFrame : public FormBase2 {
  public:
    static inline Single<ActivityExNewFrame> m_pThis;
    ActivityExNewFrame();
    using FormBase2::Show;
    void Show(int type, int activity, bool animated);  // 0: whichever comes first
    bool RiseToTop(BaseFrame* above, BaseFrame* popped) override;

    static int CalcMarkEnmu(int activity);  // events that share a page have neighbouring ids: the last of them; 0: none
    static std::string NameOf(const AC_Outline_Info& outline);
    static std::string PictureOf(int activity, int variant);    // small, for the calendar and the main screen
    static std::string FormatTimeOf(int activity, u32 end);     // how long one can still take part
    u32 GetAcTime(int activity) const;                          // until it ends; below 0: until its second deadline
    const AC_Outline_Info* GetOutlineInfo(int activity) const;  // null: it doesn't run
    const std::vector<AC_Outline_Info>& GetOutlineInfos() const { return m_outlines; }
    int GetCoins() const { return int(m_info.coins); }  // several events take them
    void SetCoins(u32 coins) { m_info.coins = coins; }
    void RefreshRed4SlotMachine();
    void RefreshRed4WishingWell();

    void Server_RespAcInfo(const MSG_RESP_AC_INFO* message);
    void Server_RespAcOutline(const MSG_RESP_AC_OUTLINE* message);
    void Server_RespAcUpdateAccoins(const MSG_CHARGESERVER_UPDATE_ACCOINS* message);

  private:
    void _initUI() override;
    void _initData() override;
    void _requestAll();
    void _requestOnceMore();
    void _requestActivity();
    void _changeTheme(u8 theme);
    void _refreshTypes();
    void _fillType(D_Canvas& cell, int type);
    bool _selectType(int type);
    void _fillActivity(D_Canvas& cell, int activity);
    void _selectActivity(int activity);
    void _refreshPin();
    void _pin();
    void _explain();
    void _update(float seconds);
    void _setActivityCD(u8 activity, u32 seconds);
    void _setActivityCD2(u8 activity, u32 seconds);
    void _setActivityRedTip(u8 activity, u8 isSeen);
    void _setInfoContent(int activity, int part, std::string text);

    MSG_RESP_AC_INFO m_info{};
    std::vector<AC_Outline_Info> m_outlines;
    D_ListBox_Binder<int> m_types, m_activities;  // ids
    int m_type = 0, m_activity = 0;
    u8 m_theme = 0;
    u32 m_end = 0;          // of the chosen one, in server time; 0: none
    i64 m_nextEnd = 0;      // of all that are listed, in event time
    std::string m_content;  // what the server tells of the chosen one
    std::set<int> m_ended;  // that have said so since the hub was opened
    ActivityExBaseSubFrame* m_page = nullptr;
};
