#pragma once
#include "engine/Std.h"

class SceneStage;

enum eEffectCardType : u8 { Card_Effect = 1, Card_Star, Card_Awakening, Card_Overflow };

struct KqEffectCard {
    u16 id;  // the effect's mark. Of a hero's card the star group, or the hero's id in reports
    u8 type;
    u8 level;  // the level that the card gives; in the pool: the level that the player has reached
    u16 hero;
    u8 count;  // in the pool: how often the card can still be taken
    u8 index;  // the card's place in the pool, or AnyEntry
    static constexpr u8 AnyEntry = 255;
    bool isHeros() const { return type == Card_Star || type == Card_Awakening; }
};
using EffectCards = std::vector<KqEffectCard>;

// The cards of a battle in Towers of the pass. The player takes six different effects at most, each level by level. A
// hero gains stars; he awakens when he has all stars and his own effect was taken. When no cards are left, effects come
// that can be taken again and again. All draws use the battle's own random numbers.
class EndlessEffect {
  public:
    explicit EndlessEffect(SceneStage& stage) : m_stage(stage) {}
    void Reset();

    // ---- before the battle: first the heroes, then the cards that suit them
    void RegisterHero(u16 hero, u8 race, int starGroup, u8 starType, int awakeMark);
    void EffectFilter();
    bool FindHeroBaseID(u16 hero) const { return m_heroes.contains(hero); }

    EffectCards MakeLordBox(u8 count);  // cards from which the player chooses
    EffectCards MakeAwardBox();         // cards that the player gets at once
    void GetEffectCard(KqEffectCard& card);

  private:
    enum E_Awaking : u8 { Awaking_Stars = 1, Awaking_Starred, Awaking_Offered };
    struct Awaking {
        u16 starGroup;
        i32 mark;  // the effect that the hero needs to awaken
        u8 state = Awaking_Stars, level = 0;
        bool isMarkTaken = false;
    };
    static constexpr u8 MostEffects = 6;

    void draw(size_t count, const EffectCards& pool, EffectCards& cards);
    void award(size_t count, std::vector<KqEffectCard*> candidates, EffectCards& cards);
    int cardNum();
    void useUp(KqEffectCard entry);
    void addStars(u16 hero, u8 level);
    void offerAwaking(u16 hero, Awaking& awaking);
    void purge(bool neverTaken);

    SceneStage& m_stage;
    EffectCards m_pool, m_overflow;
    std::map<u16, Awaking> m_awakings;  // by hero
    std::set<i32> m_heroes, m_races;
    u8 m_taken = 0;                  // different effects taken since the rest was thrown out
    u8 m_effectsLeft = MostEffects;  // effects that can still be raised
    bool m_isClosed = false;
};
