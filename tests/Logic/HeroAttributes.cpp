// Attributes and battle power against worked cases. Each case starts from the same hero of level 1.
#include "Classes/DBC/StaticDB_EquipBase.h"
#include "Classes/Logic/Bag/EquipmentDataInfo.h"
#include "Classes/Logic/Hero/Hero.h"
#include "tests/support/Package.h"

namespace {

// Writes small tables into a package of its own, so that each expected number below can be worked
// out from the rows given here.
struct HeroAttributes : testing::Test {
    HeroAttributes() {
        package.write("kq_data/Hero.xml", R"(<Heroes>
            <Hero Id="1" Attack="100" Attack_Grow="10" HP="1000" HP_Grow="50" Damage_Reduce="20" Defanse_Grow="2"
                Tenacity="5" Dodge="7" Skill1="1" SkillLv_Type="30" Lv_Type="12" Lv_Kind="50" Quality_Type="1.5"
                Quality_Kind="200" Speed_Type="3" Move_Speed="270"/>
            <Hero Id="2" Quality="3" Awake="1"/></Heroes>)");
        package.write("kq_data/Skill.xml", R"(<Skills><Skill Id="11" Lvl="1" Mark="1"/>
            <Skill Id="12" Lvl="2" Mark="1"/></Skills>)");
        package.write("kq_data/Talent.xml", R"(<Talents><List Id="5" BattlePower="50"/></Talents>)");
        package.write("kq_data/Equipment.xml", R"(<E><Kind><Level Id="101" Attack="12"/>
            <Level Id="102" Attack="24" Hp="3"/></Kind></E>)");
        package.write("kq_data/Runes.xml", R"(<R><Rune><Level Id="4101" Hp="120"/></Rune></R>)");
        package.write("kq_data/Inscription.xml", R"(<I><Level Attack="4" Hp="35"/><Level Attack="8" Hp="70"/></I>)");
        package.write("kq_data/Camp.xml", R"(<Camps StationedAttribute="10,20,30"/>)");
        package.write("kq_data/EquipBase.xml", R"(<E>
            <Pieces TypeID="1"><P EquipId="1" HP="10" EquipLevle="1"/><P EquipId="2" HP="8" HPGrow="2"/></Pieces>
            <Suits TypeID="5"><Suit Points="1" Suit_EquipId="1">
                <S SuitId="9" SuitNum="1" Attribute="15" Skill_Id="77"/></Suit></Suits></E>)");
        package.write("kq_data/EquipExtend.xml", R"(<E><A TypeA="1"><R ID="3" Lv="1" Attribute="15"/></A>
            <A TypeA="3"><S Lv="1" HpBonus="10"/></A></E>)");
        hero.SetBaseID(1);
        hero.level = hero.skillLevel = 1;
        // The 3 matches the refining row with ID 3, which gives 15 percent, and EquipId 1 also
        // belongs to the suit that gives 15 percent.
        suitPiece = {StaticDB::GetEquipBaseInfo(1), 0, 0, 3, {}};
        // The 1 is how far the piece has grown: 8 hit points and one step of 2 make the 10
        // expected below.
        plainPiece = {StaticDB::GetEquipBaseInfo(2), 1, 0, 0, {}};
    }
    // Both ends count, so wear(piece, 1, 5) fills five slots. The slots all receive the address of
    // the same piece.
    void wear(const EquipmentDataInfo& piece, int first, int last) {
        for (int slot = first; slot <= last; ++slot) hero.SetEquipmentData(&piece, slot);
    }

    Package package;
    Hero hero;
    EquipmentDataInfo suitPiece, plainPiece;
};

}  // namespace

TEST_F(HeroAttributes, FollowTheFormulas) {
    // Growth counts from level 1, so level 11 adds ten steps: attack is 100 + 10 x 10 = 200, hit
    // points 1000 + 10 x 50 = 1500, defence 20 + 10 x 2 = 40.
    const struct {
        const char* what;
        // Runs on the freshly reset hero, before the value is read. An empty change tests the
        // starting hero himself.
        std::function<void()> change;
        // Reads the result as u32. The last case also folds a condition into it: unless the skill
        // is 12, the row of level 2, it yields 0 and cannot match 315.
        std::function<u32()> value;
        // Written as a sum where the parts matter. A suit piece has 10 hit points, and 15 percent
        // of that is 1.5, rounded up to 2 once for the suit and once for refining, which makes 14.
        // Six such pieces bring 100 more than their sum, five do not. The talent's 50 lifts the
        // power from 315 to 365, and skill level 3 has no row in Skill.xml, so that power is 0.
        u32 expected;
    } cases[] = {
        {"attack", [] {}, [&] { return hero.GetAttr(Attr_Attack, true); }, 100},
        {"attack at level 11", [&] { hero.level = 11; }, [&] { return hero.GetAttack(); }, 200},
        {"hit points at level 11", [&] { hero.level = 11; }, [&] { return hero.GetMaxHP(); }, 1500},
        {"defence at level 11", [&] { hero.level = 11; }, [&] { return hero.GetDefend(); }, 40},
        {"runes and an inscription",
         [&] {
             // Runes 101 and 102 come from Equipment.xml with 12 and 24 attack, and inscription
             // level 2 takes the second row with 8, which makes 44.
             hero.runes = {101, 102}, hero.inscriptionLevel = 2;
         },
         [&] { return hero.GetAttackAdd(true); }, 12 + 24 + 8},
        {"a rune above 4000",
         [&] {
             // Rune 4101 is found in Runes.xml with 120 hit points, while 102 still comes from
             // Equipment.xml with 3. The first inscription row adds 35, so the sum is 158.
             hero.runes = {4101, 102}, hero.inscriptionLevel = 1;
         },
         [&] { return hero.GetHpAdd(true); }, 120 + 3 + 35},
        {"bonuses of several sources",
         [&] { hero.add[Add_Fate][2] = 3, hero.add[Add_Skin][2] = 4, hero.add[Add_Artifact][2] = 5; },
         [&] { return hero.GetAttr(Attr_TenacityAdd, true); }, 12},
        {"one source", [&] { hero.add[Add_Skin][6] = 4; }, [&] { return hero.GetAttr(Hero_Attr(38), true); }, 4},
        {"a piece that has grown", [&] { wear(plainPiece, 1, 1); }, [&] { return hero.GetHpAdd(true); }, 10},
        {"suit and refining round up", [&] { wear(suitPiece, 1, 1); }, [&] { return hero.GetHpAdd(true); }, 10 + 2 + 2},
        {"five refined pieces", [&] { wear(suitPiece, 1, 5); }, [&] { return hero.GetHpAdd(true); }, 5 * 14},
        {"six refined pieces", [&] { wear(suitPiece, 1, 6); }, [&] { return hero.GetHpAdd(true); }, 6 * 14 + 100},
        {"no power without a skill", [&] { hero.skillLevel = 3; }, [&] { return hero.GetPower(); }, 0},
        // (30 x 1 + 12 x 10 x 50 / 100) x 1.5 x 200 / 100 + 270 / 180 x 10 x 3
        {"power", [&] { hero.level = 10; }, [&] { return hero.GetPower(); }, 90 * 3 + 45},
        {"power with a talent", [&] { hero.level = 10, hero.talentId = 5; }, [&] { return hero.GetPower(); }, 365},
        {"fate raises the skill, not the power", [&] { hero.fateSkillLevels = 1, hero.level = 10; },
         [&] { return hero.GetSkillId() == 12 ? hero.GetPower() : 0; }, 315},
    };
    for (const auto& [what, change, value, expected] : cases) {
        // The cases share one hero, so whatever the previous case changed has to be undone before
        // the next one begins.
        hero.ClearAll();
        // Covers slots 1 to 6, the widest range a case wears, so that no piece counts in the case
        // after it.
        for (int slot = 1; slot <= 6; ++slot) hero.SetEquipmentData(nullptr, slot);
        hero.SetBaseID(1);
        hero.level = hero.skillLevel = 1;
        change();
        EXPECT_EQ(value(), expected) << what;
    }
}

TEST_F(HeroAttributes, ARedHeroGainsFromThoseStationedWithHim) {
    Hero red;
    red.SetBaseID(2);
    // Index 0 holds hit points: the 55 is added to the stationed hero's 1000 before the share is
    // taken.
    hero.add[Add_Fate][0] = 55;
    red.SetStationedHeros({&hero});
    EXPECT_EQ(red.GetAttr(Attr_HPAdd, true), 0);  // the red hero has no protector yet
    red.protectorLevel = 1;
    // The share is 20 percent, the second value of StationedAttribute: 1055 x 20 / 100 = 211.
    EXPECT_EQ(red.GetAttr(Attr_HPAdd, true), (1000 + 55) * 20 / 100);
    EXPECT_EQ(red.GetAttr(Attr_HPAdd, false), 0);
    // The same share of the stationed hero's tenacity: 5 x 20 / 100 = 1.
    EXPECT_EQ(red.GetAttr(Attr_TenacityAdd, true), 1);
}
