#pragma once
#include "Classes/Net/NetCenter/ConsortiaMessages.h"
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/ButtonRow.h"
#include "Classes/UI/Main/E_BtnFuncType.h"

class Building;
class D_Canvas;
class GameFrame;
class INode;
struct ExtBattleTask;
struct MAIN_CHAT_ITEM;
struct T_MainTask;
struct T_SnatchGiftBag;
enum E_UpdatePlayerType : int;

// The kinds of red dots; their numbers count what waits for the player.
enum E_GameFrame_TipType : int {
    Tip_Mail = 1,
    Tip_Achievements = 2,
    Tip_Calendar = 3,
    Tip_Friends = 5,
    Tip_FriendLove = 6,
    Tip_Invitations = 10,
};

// The buttons, counters and panels over the home city, whatever their style. The main screen holds this object and
// passes on its own events. Listeners stay registered until the object is deleted.
class MainUIStyleBaseFrame : public BaseFrame {
  public:
    using BaseFrame::BaseFrame;
    ~MainUIStyleBaseFrame() override { RemoveListeners(); }
    void SetGameFrame(GameFrame* host) { m_host = host; }

    // ---- called by the main screen
    virtual void InitShow();
    virtual void Update(float seconds);  // once a second
    void SetText();
    virtual void ResetAll();
    void ResetControl();
    void Close(bool animated) override;  // only hides the controls, which go on listening
    bool RiseToTop(BaseFrame* above, BaseFrame* popped) override;
    bool FallToBottom(BaseFrame* above, BaseFrame* pushed) override;
    void UpdatePlayerInfoData(E_UpdatePlayerType kind, bool animate);
    void PlayNobilityChangeCompleted(i8 level);
    void PlayAchievementTaskCompleted(u8) {}
    bool IsNobilityEffectPlaying() const { return m_nobilityEffect != -1; }
    bool IsShowComplete() const { return m_showCompleted; }
    void RefreshTip(E_GameFrame_TipType type, int count);  // count: -1 counts anew
    void TriggerAttackButton() { _onClickAttackImg(); }
    bool IsRefreshTipBtnShow();
    virtual void ActivitiesButtonRefresh() = 0;
    virtual void PushChat(const std::vector<MAIN_CHAT_ITEM>* lines, bool all) = 0;

  protected:
    void _beginUI() override;
    bool _isBuilt() const { return GetRoot(); }
    bool _isHostShown() const;

    // ---- listening to events
    virtual void _addListeners();
    void RemoveListeners();
    bool _isListening() const { return !m_heard.empty(); }
    template <class Event, class Method>
    void _hear(const Event& event, Method method) {
        NC::AddListener(event, this, method);
        m_heard.push_back(event);
    }

    // ---- buttons
    struct MainButton {
        const char* path;
        void (*open)();
        NC::Event<> after = {}, before = {};  // raised after and before `open`
        const char* glowing = nullptr;        // path of the picture that stops glowing for today
        bool folds = true;                    // folds the chat first
    };
    void _bind(const MainButton& button);
    void _unexpandAll();
    virtual void _onClickArrowsBtn(D_Control* button) = 0;
    virtual void _onClickMap() = 0;
    void _onClickAttackImg();
    void _showHeroBtn(bool show);

    // ---- entries: buttons that come and go, with countdowns and red dots
    void _showEntry(const char* path, bool visible);
    void _refreshLimitUISet();
    void _refreshBattleCans();
    void _updateNobilityIcon();
    virtual bool _isButtonClickedToday(int tag) = 0;
    virtual void _setButtonClickedToday(int tag) = 0;
    virtual void _refreshUISetPos() = 0;
    virtual void _refreshGlow(const char* path) = 0;
    virtual void _refreshHiddenBtnCanvasTip(bool worldBoss) = 0;
    virtual void _refreshBagRedTips() = 0;
    virtual void _refreshHeroManual() = 0;
    virtual void _refreshBPBtnTip() = 0;
    virtual void _changeDownloadButton() = 0;
    virtual void _playNobilityEffect(bool play) = 0;
    virtual void _setShopNum(u32 count, bool) = 0;
    virtual void _setChatCenterView(bool center) = 0;
    virtual void _refreshActivitiesTime() = 0;
    virtual void _refreshNewActivityEx() = 0;

    // ---- the tasks that lead a new player
    void _refreshMainTask(bool unfold);
    void _refreshMainTaskCanvas();

    // ---- below the selected building
    void _refreshTipBtn(bool animate);
    void _hideTipBtn(bool animate);
    void _refreshConsortiaJoinCD();

    GameFrame* m_host = nullptr;
    bool m_entriesChanged = false;  // the entries are placed anew at the next update

  private:
    // ---- events
    void _setPlayerName(const std::string& name);
    void _setShowComplete(bool completed) { m_showCompleted = completed; }
    void OnCMD_ShowCompleted();
    void _showEditButton(bool open);
    void _showAttack(bool show);
    void _firstChargeCloseAction();

    void _showCompletedNow();
    void _checkNoticeEmail();
    void _stopNobilityChange();
    void _playNobilityChangeCallback();

    void _onClickBattlePower(D_Control* button);
    void _onClickBattlePassCanvas(D_Control* button);
    void _onClickFarmerAdd();
    void _onClickHeroBtnCanvas(D_Control* button);
    bool _onAttackImgCheckClick(D_Control*);
    void _leaveCity();

    // ---- an alliance that invites the player
    void _showConsortiaRecommend(MSG_RESP_RANKCONSORTIA_TEMP alliance, ConsortiaLastBattleInfo battle, i64 leader);
    void _hideConsortiaRecommend();
    void _onClickJoin();
    void _onClickInfo();

    void _refreshSevenDay();
    void _refreshSevenDayTime();
    void _showSevenDayGainTip(bool gain);
    void _refreshGiftBag();
    void _refreshFirstCharge();
    void _refreshCalenderCanvas();
    void _refreshHelicopterPlan();
    void _refreshHeroFund();
    void _refreshHolidayGift();
    void _refreshLimPack();
    void _showLimPack();
    void _refreshPrivilege();
    void _refreshNewPlayerAddition();
    void _refreshUnlockMagic();
    void _onClickMagic(D_Control* notice);
    void _unlockMagic(u32 magic);
    void _refreshAvatar();
    void _clearTip(char kind);

    // ---- the tasks that lead a new player
    bool _hasTaskEntry();
    void _setMainTipVisible(bool);
    void _setTaskBoxEnabled(bool enabled);
    void _onClickButtonMainTaskToggle();
    void _onClickMainTask(D_Control* entry);
    void _openMainTasks();
    void _refreshMainTaskListBox();
    float _fillTaskCell(D_Canvas& cells, int number, float y, const ExtBattleTask* task, const T_MainTask* info);
    void _mainTaskRewardClick(int done);
    void _playMainTaskEffect(u32 task);
    void _clearMainTaskEffect();
    void _checkShowTaskHand();
    void _removeTaskHand();

    // ---- below the selected building
    using Functions = std::vector<E_BtnFuncType>;
    void HideTipBtn() { _hideTipBtn(false); }
    void _showBuildingTipBtn(Building* building, bool animate);
    Functions _listFunctions(Building* building);
    void _listState(Building* building, Functions& functions);
    void _listOwn(Building* building, Functions& functions);
    void _listGoblinHut(Building* building, Functions& functions);
    void _listRemoval(Building* building, Functions& functions);
    bool _dressUpgrade(Building* building);
    void _dressSpeedUp(Building* building, Functions& functions);
    void _showSpeedUpPrice(Building* building);
    void _dressButton(const char* button, const std::string& icon, int nameId);
    void _placeButtons(bool animate);
    void _tipBtnUp(D_Control* button);
    void _playHighlight(E_BtnFuncType function);
    void _stopHighlight(int& effect);
    void _unsetBtnFuncEffect(E_BtnFuncType function);

    std::vector<NC::AnyEvent> m_heard;
    int m_nobilityEffect = -1;
    bool m_showCompleted = false;  // the screens that open after the login are over
    bool m_sevenDayGain = false;
    std::vector<u32> m_magics;  // unlocked spells

    struct {
        MSG_RESP_RANKCONSORTIA_TEMP alliance{};
        ConsortiaLastBattleInfo battle{};
        i64 leader = -1;
        bool showsInfo = false;
    } m_recommended;

    std::vector<int> m_taskEffects;
    INode* m_taskHand = nullptr;  // the hand that points at the task's entry, which owns it

    ButtonRow m_row;
    Functions m_functions;                         // from left to right
    std::map<E_BtnFuncType, D_Canvas*> m_buttons;  // by function
    std::map<E_BtnFuncType, int> m_highlights;     // the effect that plays on a button; -1: none now
    std::set<E_BtnFuncType> m_dismissed;           // highlights that the player has seen
};
