#pragma once
#include "Classes/UI/Building/ShownBuilding.h"
#include "Classes/UI/Common/FormBase.h"

class D_ListBox;
struct T_ItemInfo;
union MSG_RESP_SPEEDBUILDING_ITEM;

// Shortens one building's work: with items, for premium currency or for a video that is watched.
class BuildUpgradeAddTimeFrame : public FormBase {
  public:
    static inline Single<BuildUpgradeAddTimeFrame> m_pThis;
    static inline bool m_bPayConfirm = true;  // the user is asked before credit finishes a building
    BuildUpgradeAddTimeFrame() : FormBase("BuildUpgradeAddTime.xml", Frame_Centred | Frame_Mutex) {}
    void ShowBuilding(Building* building);
    void ShowFrame() override;
    void Close(bool animated) override;

    // ---- told by the player's model
    void InitFirstData() { m_bPayConfirm = true; }
    void Update(float);
    void Reflash(int building);
    void ReflashItem();
    void Server_RespSpeedBuildItem(MSG_RESP_SPEEDBUILDING_ITEM* message, int minutes);

    void UseMultipleItem();
    int GetSpeedItemNum();

    // ---- videos
    void Server_RequestAdsUpGradeBuild();
    void refreshAdsState();

    // ---- for the guide
    D_ListBox* GetListBox();
    void BuildUpGrandeBtnIsTouch(bool touchable);
    void HandToFree();
    void CreateHandTip();

  private:
    void _initUI() override;
    void _initData() override;
    void _setText() override;
    void _reflashNext();
    void _reflashCash();
    void _appendVideo();
    void _appendItem(const T_ItemInfo& item);
    void _finish();
    void _showNext();
    void _useOne(u16 item);
    void _useMany(u16 item);
    int _most(const T_ItemInfo& item) const;  // that fit the time that is left, and are held
    void _ask(int tooMuch);
    void _floatSaved(int minutes);
    void _clearHand();
    void _placeHand(D_Control* target);

    ShownBuilding m_building{this};
    bool m_watched = false;  // the last request was for a video
    u16 m_item = 0;          // of the last use
    int m_count = 0;         // so many of them at once are offered
    engine::Node* m_hand = nullptr;
    bool m_isGuided = false;  // the hand also shows what is free
};
