#pragma once
#include "Classes/UI/Building/ShownBuilding.h"
#include "Classes/UI/Common/FormBase.h"
#include "Classes/UI/Common/OfUser.h"

struct T_MagicInfo;

// The Spell Loft, where spells for battles are made, at most one of each, and improved: a page with all spells, and a
// page for each.
class PropRoomFrame : public FormBase {
  public:
    static inline Single<PropRoomFrame> m_pThis;
    PropRoomFrame() : FormBase("PropRoom.xml", Frame_Centred | Frame_Mutex) {}
    using FormBase::Show;
    void Show(Building* building);
    void ShowFrame() override;

    // ---- called by the player's model
    void Refresh(bool full);
    void Update(float);
    void RecordUseMagic(int magic);  // called when a battle has used a spell
    void FastMagicSupply();          // makes the used spells again

  private:
    void _initUI() override;
    void _initData() override;
    void _setText() override;
    void _closeClickEvt(D_Control* control) override;
    void _showMain(bool main);

    // ---- all spells
    void _initMagicList();
    void _appendMagic(const T_MagicInfo& magic);
    void _initCompleteMagic();
    void _refreshPrices();
    void _btnBuyMagicClick(int magic);
    void _btnSoldMagicClick(int magic);

    // ---- the page of a spell
    void _showMagicInfo(int magic);
    void _showProperties(const T_MagicInfo& magic, int level);
    void _showUpgrade(const T_MagicInfo& magic, int level);
    void _upgrade();

    ShownBuilding m_pBuilding{this};
    int m_nSelectMagicId = -1;
    static inline OfUser<std::vector<int>> s_used;  // spells used in battles, the last first
};
