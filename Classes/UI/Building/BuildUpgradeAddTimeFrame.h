#pragma once
#include "Classes/UI/Building/ShownBuilding.h"
#include "Classes/UI/Common/FormBase.h"

class D_ListBox;
struct T_ItemInfo;
union MSG_RESP_SPEEDBUILDING_ITEM;

// Shortens the work on a building: with items, for starlight, or for watching a video.
class BuildUpgradeAddTimeFrame : public FormBase {
  public:
    static inline Single<BuildUpgradeAddTimeFrame> m_pThis;
    static inline bool m_bPayConfirm = true;  // the player is asked before starlight finishes a building
    BuildUpgradeAddTimeFrame() : FormBase("BuildUpgradeAddTime.xml", Frame_Centred | Frame_Mutex) {}
    void ShowBuilding(Building* building);
    void ShowFrame() override;
    void Close(bool animated) override;

    // ---- called by the player's model
    void InitFirstData() { m_bPayConfirm = true; }
    void Update(float);
    void Reflash(int building);
    void ReflashItem();
    void Server_RespSpeedBuildItem(MSG_RESP_SPEEDBUILDING_ITEM* message, int minutes);

    void UseMultipleItem(u16 item, int count);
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
    Building* _next() const;  // another building at work; null: there is none
    void _reflashNext();
    void _reflashCash();
    D_Canvas& _appendRow();
    void _appendVideo();
    void _appendItem(const T_ItemInfo& item);
    void _finish();
    void _showNext();
    void _useOne(u16 item);
    void _useMany(u16 item);
    int _most(const T_ItemInfo& item) const;  // the number that fits into the time left, and that the player has
    void _ask(int tooMuch);
    void _floatSaved(int minutes);
    void _clearHand(D_Control* = nullptr);
    void _placeHand(D_Control* target);

    ShownBuilding m_building{this};
    bool m_watched = false;  // the last request was for a video
    u16 m_item = 0;          // the item that was used last
    int m_count = 0;         // how many of the item are offered at once
    engine::Node* m_hand = nullptr;
    bool m_isGuided = false;  // the guide's hand also shows what is free
};
