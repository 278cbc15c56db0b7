// The losses of both sides and the spells that were cast. The server sends them as a text, lost defenders;lost
// attackers;spells;alliance buffs;the player's heroes;the opponent's heroes whose entries are parted by "#" and their
// numbers by ",".
#include "Classes/DBC/StaticDB_Corps.h"
#include "Classes/DBC/StaticDB_Dungen.h"
#include "Classes/DBC/StaticDB_NewPlayer.h"
#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Hero/Player_Pet.h"
#include "Classes/Logic/Player/OpenPrivilege.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Tools/Tool_Text.h"
#include "Classes/UI/Battle/BattleReportDetailFrame.h"
#include "Classes/UI/Battle/BattleReportFrame.h"
#include "Classes/UI/Battle/BattleScreen.h"
#include "Classes/UI/Battle/PlaceDetails.h"
#include "Classes/UI/Common/Cells/D_HeroNewCanvas.h"
#include "Classes/UI/Common/ExitFrame.h"
#include "Classes/UI/Common/GameFrame.h"
#include "uitoolkit/D_Frame.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ListBox.h"

// The values are the places of the sections in the split text, so their order is that of the
// server. BattleScreen::FillLosses has its own list of the first four, and the two must agree.
enum E_Section { LostDefenders, LostAttackers, Spells, Buffs, OwnHeroes, OtherHeroes };
using Entry = std::vector<int>;

// Reads the entries up to the first that is too short.
static std::vector<Entry> entriesOf(const std::vector<std::string>& sections, size_t section, size_t least = 1) {
    std::vector<Entry> entries;
    // A text may end early; a section that isn't there reads like one without entries.
    if (section >= sections.size()) return entries;
    for (const std::string& text : SplitStdString(sections[section], "#")) {
        // A missing id ends the section instead of being skipped: "3,1#,5#7,2" gives the single
        // entry {3, 1}.
        if (text.empty() || text[0] == ',') break;
        Entry entry;
        for (const std::string& number : SplitStdString(text, ",")) entry.push_back(atoi(number.c_str()));
        // Guarantees the callers the numbers they index. heroesOf asks for 5, so "12,500,0,80"
        // with its four numbers ends the list, and the entries before it are kept.
        if (entry.size() < least) break;
        entries.push_back(std::move(entry));
    }
    return entries;
}

// Reads the heroes of a section. Numbers of a hero: id, damage, healing, suffered damage, and the units of these three
// as three digits.
static std::vector<HeroInBattle> heroesOf(const std::vector<std::string>& sections, size_t section) {
    std::vector<HeroInBattle> heroes;
    for (const Entry& entry : entriesOf(sections, section, 5)) {
        const auto unit = [units = entry[4]](int place) {
            // Units of 213 give 2 for the damage, 1 for the healing and 3 for the suffered damage.
            // The hundreds are not cut to one digit, so 1213 gives 12 there, which is above 3 and
            // becomes 0 instead of passing for a 2. A negative number gives 0 for all three.
            const int digit = units < 0 ? 0 : units / place % (place == 100 ? 1000 : 10);
            return u8(digit <= 3 ? digit : 0);
        };
        heroes.push_back(
            {u16(entry[0]), {u32(entry[1]), u32(entry[2]), u32(entry[3]), unit(100), unit(10), unit(1), 0}});
    }
    return heroes;
}

void BattleReportFrame::_setBattleInfo(const std::string& text) {
    const std::vector<std::string> sections = SplitStdString(text, ";");
    // The first three sections are required and the later ones are optional. With fewer, neither
    // the lists nor the loot are touched.
    if (sections.size() <= Spells) return;
    // The player's side is on the left.
    auto* attackers = Get<D_ListBox>(m_fromMail ? "CanvasRight.ListBoxBattle" : "CanvasLeft.ListBoxBattle");
    // A letter tells of a defence, where the player's own losses are those of the defenders, so
    // the two lists change places.
    auto* defenders = Get<D_ListBox>(m_fromMail ? "CanvasLeft.ListBoxBattle" : "CanvasRight.ListBoxBattle");
    BattleScreen::FillLosses(*attackers, *defenders, text);
    std::vector<const T_BuffInfo*> buffs;
    // Ids that the tables don't know are left out, so _showLoot can use the pointers unchecked.
    for (const Entry& entry : entriesOf(sections, Buffs))
        if (const T_BuffInfo* buff = StaticDB::GetBuffInfo(entry[0])) buffs.push_back(buff);
    if (m_fromMail) {
        const std::vector<HeroInBattle> own = heroesOf(sections, OwnHeroes), others = heroesOf(sections, OtherHeroes);
        Visible("BtnReportDetail", !own.empty() || !others.empty());
        PlaceDetails(Get("BtnReportDetail.ImageReportDetail"), 600);
        BattleReportDetailFrame::m_pThis->SetDataHeroDetail(own, others);
        // A letter shows its money and crystal as a loss, so the alliance buffs must not add a
        // bonus to them.
        buffs.clear();
    }
    _showLoot(buffs);
}

// Shows how much of the loot comes from privileges, pets and the alliance.
void BattleReportFrame::_showLoot(const std::vector<const T_BuffInfo*>& buffs) {
    const auto privilege = [](E_PrivilegeCorrelation id) {
        const T_Privilege* open = OpenPrivilege(id);
        return open ? open->Parameter : 0;
    };
    int percent = 0;
    const E_Game_State state = GameLogic::m_pThis->GetState();
    if (state == State_Campaign) {
        const T_DungenInfo* stage = StaticDB::GetDungenInfo(u16(GetDungePlayer()->GetUserId()));
        // Only stages of type 0 or 1 profit from this privilege; the loot of a sweep follows the
        // same rule.
        percent = stage && stage->Type <= 1 ? privilege(Privilege_DungenLoot) : 0;
    } else if (state == State_AttackCity) {
        const Building* center = GetMainPlayer()->GetCityCenter();
        const auto* beginner = center ? StaticDB::GetNewPlayerAdditionInfoByCenterCityLevel(center->level) : nullptr;
        const T_PetAddLvl* pets = Player_Pet::m_pThis->GetCurPetAddLvl(PetAdd_Plunder);
        // The three sources are added, not multiplied, and one that is missing counts as 0.
        percent = privilege(Privilege_PlunderLoot) + (pets ? pets->Number1 : 0) +
                  (beginner && beginner->Show ? beginner->PlunderUp : 0);
    }
    for (const T_BuffInfo* buff : buffs) percent += buff->ResourcesAddition;
    if (percent <= 0 || GetDungePlayer()->IsChallengeDungen()) return;
    for (const auto& [canvas, added] :
         {std::pair("CanvasMoney", "LabelMoneyAdd"), {"CanvasCrystal", "LabelCrystalAdd"}}) {
        const std::string rewards = "CanvasCenter.CanvasRes.";
        // The base amount is read back from the label, so the labels must be filled before
        // _setBattleInfo is called, and with plain digits, because atoi stops at the first other
        // character.
        const int amount = atoi(Get<D_Label>(rewards + canvas + ".LabelNum")->GetText().c_str());
        Visible(rewards + added);
        // 15 percent of 99 is 1485 / 100, shown as +14. The product is taken in 64 bits, since 40
        // percent of 100000000 passes through 4000000000, which an int can't hold.
        Text(rewards + added, "+%d", int(i64(percent) * amount / 100));
    }
}

// ---- the report of a defence, from a letter

void BattleReportFrame::Show(const MSG_RESP_READEMAIL* mail) {
    const std::string rewards = "CanvasCenter.CanvasRes.";
    if (ExitFrame* exit = ExitFrame::m_pThis.Shown()) exit->Close(false);
    m_mode = Mode_Battle;
    BaseFrame::Show();
    if (!IsShow()) return;
    // Must be set before _setBattleInfo, which picks the sides and the hero details by it.
    m_fromMail = true;
    if (GameLogic::m_pThis->GetState() != State_BattleVideo) _showBackdrop();  // else the battlefield lies below
    // FillLosses appends its cells, so the rows of an earlier report have to go first.
    for (const char* side : {"CanvasLeft.ListBoxBattle", "CanvasRight.ListBoxBattle"})
        Get<D_ListBox>(side)->RemoveAll();
    GameFrame::m_pThis->Close(true);
    Visible({{"CanvasWinFlag", true}, {"CanvasCenter", true}});
    const auto& battles = Player_Email::m_pThis->GetBattles();
    const auto found = battles.find(mail->mail);
    // Without stored battle data there are no rewards and no banner to fill, but the losses can
    // still be read from the letter's text.
    if (found == battles.end()) return _setBattleInfo(mail->info());
    m_mail = found->second;
    Visible("CanvasCenter.CanvasRes", m_mail.kind != Mailed_Duel);
    const bool isRated = m_mail.kind == Mailed_Rated;
    // A rated battle shows one number, the money field under CanvasPass_1, with its sign as it
    // came. Other kinds show money and crystal negated, as what the defender lost.
    for (const char* canvas : {"CanvasMoney", "CanvasCrystal", "CanvasHonor"}) Visible(rewards + canvas, !isRated);
    Visible(rewards + "CanvasExp", false);
    Visible(rewards + "CanvasPass_1", isRated);
    Text(rewards + "CanvasPass_1.LabelNum", "%d", m_mail.money);
    Text(rewards + "CanvasMoney.LabelNum", "%d", -m_mail.money);
    Text(rewards + "CanvasCrystal.LabelNum", "%d", -m_mail.crystal);
    Text(rewards + "CanvasHonor.LabelNum", "0");
    // The flag counts the attacker's stars, so the defender has won when there are none.
    m_won = Player::GetWinFlag(m_mail.result).stars == 0;
    const char* banner = m_won ? "CanvasWinFlag.CanvasPlay" : "CanvasWinFlag.ImageWinBkg";
    _stopEffects();
    Visible({{"CanvasWinFlag.CanvasPlay", m_won}, {"CanvasWinFlag.ImageWinBkg", !m_won}});
    _playOn(banner, {isRated ? (m_won ? 256 : 257) : (m_won ? 8 : 12)});
    // A lost battle adds 1 to the number: 801 for a win and 802 for a loss, or 1060 and 1061 when
    // rated.
    AudioManager::m_pThis->PlayEffect(u16((isRated ? 1060 : 801) + !m_won));
    // Comes last because the loot is worked out from the labels filled above.
    _setBattleInfo(mail->info());
}
