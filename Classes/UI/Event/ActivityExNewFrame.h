#pragma once
#include "Classes/Net/NetCenter/ActivityHandler.h"
#include "Classes/UI/Common/FormBase2.h"
#include "uitoolkit/D_ListBox_Binder.h"

class ActivityExBaseSubFrame;

// The hub of events: types of events above, on the left the events of one type, and the page of the chosen event.
class ActivityExNewFrame : public FormBase2 {
  public:
    static inline Single<ActivityExNewFrame> m_pThis;
    ActivityExNewFrame();
    using FormBase2::Show;
    void Show(int type, int activity, bool animated);  // 0: the first type or event
    static void EndEvent(BaseFrame* screen);  // ends the hub with all that lies over it, or without it only `screen`
    bool RiseToTop(BaseFrame* above, BaseFrame* popped) override;

    static int CalcMarkEnmu(int activity);  // the page's mark: the last id of its events; 0: none
    static std::string NameOf(const AC_Outline_Info& outline);
    static std::string PictureOf(int activity, int variant);  // small picture, for the calendar and the main screen
    u32 GetAcTime(int activity) const;  // seconds until the event ends; below 0: until its second deadline
    const AC_Outline_Info* GetOutlineInfo(int activity) const;  // null: the event isn't running
    const std::vector<AC_Outline_Info>& GetOutlineInfos() const { return m_outlines; }
    int GetCoins() const { return int(m_info.coins); }  // coins that several events share
    void SetCoins(u32 coins) { m_info.coins = coins; }
    void RefreshRed4SlotMachine();
    void RefreshRed4WishingWell();

    void Server_RespAcInfo(const MSG_RESP_AC_INFO* message);
    void Server_RespAcOutline(const MSG_RESP_AC_OUTLINE* message);
    void Server_RespAcUpdateAccoins(const MSG_CHARGESERVER_UPDATE_ACCOINS* message);

  private:
    void _initUI() override;
    void _setText() override;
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
    u32 m_end = 0;          // end of the chosen event, in server time; 0: no end
    i64 m_nextChange = 0;   // when the next listed event begins or ends, in event time
    std::string m_content;  // what the server tells of the chosen event
    std::set<int> m_ended;  // events that ended since the hub was opened
    ActivityExBaseSubFrame* m_page = nullptr;
};
