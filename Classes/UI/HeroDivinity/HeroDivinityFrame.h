#pragma once
#include "Classes/DBC/StaticDB_Divinity.h"
#include "Classes/UI/Common/FormBase2.h"

class Hero;
struct T_HeroProperty;
union MSG_RESP_DIVINITY_OPERATE;

// One tier of a hero's divinity: its slots with their effects, and the level that follows.
class HeroDivinityFrame : public FormBase2 {
  public:
    static inline Single<HeroDivinityFrame> m_pThis;
    static constexpr int HighestTier = -1;  // the highest tier that the player may see
    HeroDivinityFrame() : FormBase2("HeroDivinityFrame.xml", Frame_Centred) {}
    virtual void Show(Hero* hero, int tier);
    bool RiseToTop(BaseFrame* above, BaseFrame* popped) override;
    bool KeyBackClick() override { return IsEffectPlaying(); }
    void Refresh();

  private:
    using FormBase2::Show;
    void _initUI() override;
    void _closeClickEvt(D_Control* control) override;
    void _initData() override;
    void _onChange(int step);
    void _refresh();
    void _refreshWithAnim();
    void _divinityOperate(MSG_RESP_DIVINITY_OPERATE* message);

    // The hero's level in this tier, and the next one; null: there is none.
    struct Step {
        const T_DivinityLevelInfo *now = nullptr, *next = nullptr;
        int missingStars = -1;  // the row of stars that the hero needs first; -1: none
    };
    Step _step() const;
    int _tierOf() const;  // the hero's tier; 0: none
    int _getMaxLvl() const;
    void _fillButton(const Step& step);
    void _fillSlots(const Step& step);
    void _fillSlot(D_Canvas& slot, int place, int open, int all);
    void _fillAttributes(const Step& step);
    int _openSlots(const Step& step) const;

    Hero* m_hero = nullptr;
    const T_DivinityDotInfo* m_tier = nullptr;
};
