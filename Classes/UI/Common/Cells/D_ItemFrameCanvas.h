#pragma once
#include "Classes/DBC/ResInfo.h"
#include "uitoolkit/D_Custom.h"

class BaseFrame;

// A small picture of anything that a list explains, with its amount. A tap tells what it is.
class D_ItemFrameCanvas : public D_Custom {
  public:
    using D_Custom::D_Custom;
    void SetItem(const T_GiftItem& content, BaseFrame* owner, bool showCount);     // by the kind that gifts have
    void SetItem(const TypeResInfoBig& reward, BaseFrame* owner, bool showCount);  // by the kind that rewards have
    void SetIconBKGVisible(bool visible);  // behind all that have no ground of their own

  private:
    void _begin(BaseFrame* owner, int count, bool showCount);
    void _icon(const std::string& picture, const std::string& ground = "");
    void _drawItem(u16 item);
    void _drawHero(u16 hero, bool isSoul);
    void _drawPet(u16 pet);
    void _drawEquip(u16 piece);
    void _drawHoly(u16 relic, bool isChip);

    BaseFrame* m_owner = nullptr;
    TypeResInfoBig m_reward{};
};
