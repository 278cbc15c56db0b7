#pragma once
#include "Classes/UI/Building/ShownBuilding.h"
#include "Classes/UI/Common/FormBase.h"
#include "Classes/UI/Common/OfUser.h"

struct T_MagicInfo;

// Where spells are made for battles, of each at most one, and improved: a page with all of them, and one for each.
class PropRoomFrame : public FormBase {
  public:
    static inline Single<PropRoomFrame> m_pThis;
    PropRoomFrame() : FormBase("PropRoom.xml", Frame_Centred | Frame_Mutex) {}
    using FormBase::Show;
    void Show(Building* building);
    void ShowFrame() override;

    // ---- told by the player's model
    void Refresh(bool full);
    void Update(float);
    void RecordUseMagic(int magic);  // in a battle
    void FastMagicSupply();          // makes again what was used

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

    // ---- one of them
    void _showMagicInfo(int magic);
    void _showProperties(const T_MagicInfo& magic, int level);
    void _showUpgrade(const T_MagicInfo& magic, int level);
    void _upgrade();

    ShownBuilding m_pBuilding{this};
    int m_nSelectMagicId = -1;
    static inline OfUser<std::vector<int>> s_used;  // the last one first
};
