#pragma once
#include "Classes/Logic/Hero/Hero.h"
#include "uitoolkit/D_Custom.h"

// The icon of an attribute. While the player presses it, a tip names the attribute.
class D_PropertyCanvas : public D_Custom {
  public:
    using D_Custom::D_Custom;
    void SetPropertyIcon(Hero_Attr attribute);                        // without a tip
    void SetPropertyTip(Hero_Attr attribute);                         // with its name
    void SetPropertyPassiveId(int index);                             // in the order of a hero's bonuses: 0 to 6
    void SetPropertyIconTip(const std::string& icon, int tipTextId);  // 0: no tip
    int GetTipTextId() const { return m_tipTextId; }
    void SetIconVisible(bool visible) { Visible("ImgIcon", visible); }
    void SetGray(bool gray) override { Grey("ImgIcon", gray); }

  private:
    void _setTextId(int id);
    void _onClickBeginItem(D_Control*);
    void _onClickUpItem(D_Control*);

    int m_tipTextId = 0;
};
