#pragma once
#include "engine/Std.h"

class SceneStage;

enum eEffectCardType : u8 { Card_Effect = 1, Card_Star, Card_Awakening, Card_Overflow };

struct KqEffectCard {
    u16 id;  // the effect's mark; of heroes' cards their star group, in lists of what a battle has brought the hero
    u8 type;
    u8 level;  // that it gives; in the pool: that was reached
    u16 hero;
    u8 count;  // in the pool: so often it can still be taken
    u8 index;  // of its entry there, or AnyEntry
    static constexpr u8 AnyEntry = 255;
    bool isHeros() const { return type == Card_Star || type == Card_Awakening; }
};
using EffectCards = std::vector<KqEffectCard>;

// Which cards a battle of the endless tower offers. Six different effects are taken at most, each level by level; a
// hero gains stars, and awakens when he has them all and his own effect was taken. When nothing is left, effects come
// that can be had again and again. All draws come from the battle's own numbers.
class EndlessEffect {
  public:
    explicit EndlessEffect(SceneStage& stage) : m_stage(stage) {}
    void Reset();

    // ---- before the battle: who fights, and then what suits them
    void RegisterHero(u16 hero, u8 race, int starGroup, u8 starType, int awakeMark);
    void EffectFilter();
    bool FindHeroBaseID(u16 hero) const { return m_heroes.contains(hero); }

    EffectCards MakeLordBox(u8 count);  // to choose from
    EffectCards MakeAwardBox();         // taken already
    void GetEffectCard(KqEffectCard& card);

  private:
    enum E_Awaking : u8 { Awaking_Stars = 1, Awaking_Starred, Awaking_Offered };
    struct Awaking {
        u16 starGroup;
        i32 mark;  // of the effect that it needs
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
    u8 m_taken = 0;                  // different effects, since the others were thrown out
    u8 m_effectsLeft = MostEffects;  // that aren't used up
    bool m_isClosed = false;
};
