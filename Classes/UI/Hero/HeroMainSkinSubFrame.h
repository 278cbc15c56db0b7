#pragma once
#include "Classes/UI/Common/Cells/D_HeroPropertyListBox.h"
#include "Classes/UI/Hero/HeroPage.h"
#include "uitoolkit/D_ListBox_Binder.h"

struct T_HeroSkinInfo;

// A look in the list of a hero's looks.
struct T_SkinCustomData {
    u32 skin = 0;  // 0: the hero's own look
    bool inUse = false, owned = true;
    bool operator==(const T_SkinCustomData& other) const { return skin == other.skin; }
};

// The hero's looks: what each look gives, and what the player can do with it.
class HeroMainSkinSubFrame : public HeroPage {
  public:
    static inline Single<HeroMainSkinSubFrame> m_pThis;
    HeroMainSkinSubFrame() : HeroPage("HeroMainSkinSubFrame.xml") {}
    void Refresh(bool keep) override;
    void Close(bool animated) override;
    bool ShowStoryAlertFrame();  // false: the hero's own look has no story

  private:
    void _initUI() override;
    void _initData() override;
    void _fillSkin(D_Canvas& cell, const T_SkinCustomData& data);
    bool _select(const T_SkinCustomData& data);

    // ---- the selected look
    void _showOwnLook();
    void _showLocked(const T_HeroSkinInfo& skin);
    void _showOwned(const T_HeroSkinInfo& skin);
    void _showValues(int level, int next, const HeroBonus* now, const HeroBonus& then, bool arrows);
    void _showButtons(bool use, bool upgrade, bool exchange, bool tries);
    void _describe(int text);
    bool _hasLook() const;  // true if the player has any other look for good
    void _showPicture(const std::string& path);
    void _updateCountDown(float);
    void _playSkinSubEffect(u16 kind);

    // ---- buttons
    void _use();
    void _exchange();
    void _try();

    D_ListBox_Binder<T_SkinCustomData> m_skins;
    T_SkinCustomData m_shown;
};
