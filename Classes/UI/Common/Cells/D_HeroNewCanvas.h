#pragma once
#include "uitoolkit/D_Custom.h"

class Hero;
struct T_HeroInfo;
struct T_SoldierInfo;

// What a hero's cell shows, as screens that choose heroes pass it on.
struct T_HeroCustomData {
    Hero* hero = nullptr;
    const T_HeroInfo* heroInfo = nullptr;  // for a hero that the player doesn't have
    i32 topNum = 0;                        // "+N" in the corner; 0: none
    i32 count = 1;                         // 0: the hero is taken, and grey
    bool operator==(const T_HeroCustomData&) const = default;
};

// The head of a hero, a pet or a soldier, with its stars and level.
class D_HeroNewCanvas : public D_Custom {
  public:
    using D_Custom::D_Custom;
    void SetHero(Hero* hero, int topNum = 0) { SetHero({.hero = hero, .topNum = topNum}); }
    void SetHero(const T_HeroCustomData& data);
    void SetHero(const T_HeroInfo* info, int topNum = 0);  // without a level
    void SetHeroInfo(const T_HeroInfo* info);              // the head alone
    void SetSoldier(const T_SoldierInfo* soldier, int count);
    void SetUnknown(u8 quality, int level, u8 stars, u8 awake, bool talent);  // a hero yet to be revealed
    void Clear();
    T_HeroCustomData& GetHeroData() { return m_data; }

    // ---- after the cell was filled
    void SetLabelBottom(const char* text);  // null: no text
    void SetTopNumColor(engine::Color color);
    void SetHeroIconImage(const std::string& path) { Image("ImageHero", path); }
    void ShowTalent(bool show);
    void ShowSkill(bool show);
    void ShowFateLevel(int level);  // below 0: no fate level
    void ShowCamp(bool show);       // only if the player has the camp's protector
    void ShowCamp2(bool show);
    bool AddCount();  // false: the count is as before
    bool DelCount();

  private:
    const T_HeroInfo* _info() const;
    void _take(const T_HeroInfo* info);
    void _drawHead(const T_HeroInfo& info);
    void _drawStars(int stars, const std::string& picture);
    void _drawTopNum(int number);
    void _showLevel(int level);
    void _layoutBottom(float width);
    float _widthBesideBadge();
    void _showBadge(bool show, u16 skill);
    void _showCamp(bool show);

    T_HeroCustomData m_data;
};

// Fills a list's cell, which holds a "HeroNewCanvas", for somebody who chooses a hero: with his talent and his camp.
void FillHeroToChoose(D_Paths* screen, D_Canvas& cell, Hero* hero);
