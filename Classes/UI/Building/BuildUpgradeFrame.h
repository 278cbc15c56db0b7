#pragma once
#include "Classes/UI/Building/ShownBuilding.h"
#include "Classes/UI/Common/Cells/D_HeroPropertyListBox.h"
#include "Classes/UI/Common/FormBase.h"

class Hero;
struct T_BuildInfo;
struct T_BuildLvlInfo;
struct T_BuildSkinInfo;

// A building: its effect and, for an upgrade, the gains and the price of its next level. Beside that its looks, and
// what only buildings of its kind have: troops, posted heroes, dice.
class BuildUpgradeFrame : public FormBase {
  public:
    static inline Single<BuildUpgradeFrame> m_pThis;
    BuildUpgradeFrame() : FormBase("BuildNewUpgradeFrame.xml", Frame_Centred) {}
    using FormBase::Show;
    void Show(Building* building, bool upgrade);
    void ShowByBuildSkinInfo(const T_BuildSkinInfo* skin);

    // ---- called by the player's model
    void Reflash(int building);
    void ReflashByBaseId(int baseId);
    void ReflashBuildInfo();
    void ReflashBuildSkin();
    void Update(float);  // updates the row with the time left

    bool RiseToTop(BaseFrame* above, BaseFrame* popped) override;

  private:
    static constexpr u8 OwnLook = 1;  // the mark of looks that buildings have from the start
    void _initUI() override;
    void _initData() override;
    void _refresh(bool isSame);
    void _refreshSkillInfo();
    void _resetPanels();
    void _showPicture();
    void _showUpgrade(const T_BuildLvlInfo& next);
    int _getTimeDiscount();
    void _upgrade();

    // ---- property rows: the present value and, for an upgrade, what the next level adds
    using Rows = std::vector<T_BuildProperty>;
    void _row(const char* icon, int name, i64 value, i64 next, i64 bonus = 0, const char* format = "%d");
    void _commonRows(const T_BuildLvlInfo& now, const T_BuildLvlInfo& next);
    void _kindRows(const T_BuildLvlInfo& now, const T_BuildLvlInfo& next);
    void _barracksRows(const T_BuildLvlInfo& now, const T_BuildLvlInfo& next);
    void _rangeRow(const T_BuildLvlInfo& now, const T_BuildLvlInfo& next);
    void _timeRow(const T_BuildLvlInfo& next);

    // ---- panels for certain kinds of buildings
    void _showSoldiers();
    void _showPandoraDice();
    void _showBuildingCounts(const char* list, const std::map<u16, int>& counts);
    void _showBindHeroes(const T_BuildLvlInfo& now);
    void _ballClickEvt(D_Control* ball);
    void _setHeroInfo(Hero* hero);
    void _showGoblin();

    // ---- a building of the base that a team defends in the Night Watch
    void _showTeamUpgrade();
    void _upgradeForTeam();
    void _speedUpForTeam();
    void _closeAtLastLevel();

    // ---- looks
    void _buildSkinSel(int skinId);
    void _showSkin(const T_BuildSkinInfo& skin);
    void _showSkinActions(const T_BuildSkinInfo& skin);
    void _turnSkinPage(int step);

    ShownBuilding m_building{this};
    const T_BuildInfo* m_info = nullptr;
    const T_BuildLvlInfo* m_level = nullptr;
    bool m_upgrade = false;
    int m_picture = -1;  // the level whose picture is shown
    Rows m_rows;
    int m_timeRow = -1;                                      // the row with the time left during an upgrade; -1: none
    int m_hpBonus = 0, m_attackBonus = 0, m_rangeBonus = 0;  // bonuses of posted heroes
    std::vector<const T_BuildSkinInfo*> m_skins;
    int m_skin = -1;           // the selected look
    bool m_showsSkin = false;  // the look's panel is open, so changes of the building don't refresh it
};
