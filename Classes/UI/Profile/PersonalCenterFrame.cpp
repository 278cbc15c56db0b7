/*
 * Shows the player's own profile: name and avatar, rank, alliance, the numbers of heroes and
 * skins, the heroes on show and the next talents of nobility. The refresh methods read the
 * player's state anew each time, so they can run in any order. _refresh draws everything on
 * opening and whenever the screen is on top again, while the events bound in _initData redraw only
 * the part that they concern. Most buttons just open another frame; renaming and editing the city
 * have conditions of their own.
 */
#include "Classes/UI/Profile/PersonalCenterFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_HeroManual.h"
#include "Classes/DBC/StaticDB_HeroSkin.h"
#include "Classes/DBC/StaticDB_Resource.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/City/Player_EditMap.h"
#include "Classes/Logic/Hero/Player_HeroSkin.h"
#include "Classes/Logic/Player/NobilityTalents.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/Player_Power.h"
#include "Classes/Logic/Player/Player_Profile.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Net/NetCenter/ConsortiaRecord.h"
#include "Classes/UI/Chat/ChatHeroInfoFrame.h"
#include "Classes/UI/Common/Cells/D_AllianceFlagCanvas.h"
#include "Classes/UI/Common/Cells/D_AvatarCanvas.h"
#include "Classes/UI/Common/Cells/D_HeroNewCanvas.h"
#include "Classes/UI/Profile/Captions.h"
#include "Classes/UI/Profile/NobilityNewFrame.h"
#include "Classes/UI/Profile/Nobility_TalentFrame.h"
#include "Classes/UI/Profile/PlayerAvatarFrame.h"
#include "Classes/UI/Profile/PlayerChooseHeroFrame.h"
#include "Classes/UI/Profile/ShownHeroes.h"
#include "Classes/UI/Reward/CashRewardFrame.h"
#include "Classes/UI/System/CreateRoleFrame.h"
#include "platform/Service.h"

constexpr const char *Talents = "CanvasMain.CanvasProperty", *ButtonNobility = "#CanvasButtons.ButtonNobility";

void PersonalCenterFrame::_initUI() {
    constexpr u16 ComesNext = 601;
    for (const char* path : {"CanvasMain.CanvasInfo.CanvasAvatar", "#ButtonAvatar"})
        Click(path, &PersonalCenterFrame::_onClickButtonAvatar);
    Click("#ButtonChange", &PersonalCenterFrame::_rename);
    Click(ButtonNobility, [] { NobilityNewFrame::m_pThis->Show(true); });
    Click("#CanvasButtons.ButtonHero", [] { PlayerChooseHeroFrame::m_pThis->Show(true); });
    Click("#CanvasButtons.ButtonEdit", &PersonalCenterFrame::_editCity);
    Click("#CanvasButtons.ButtonStronger", [] { CashRewardFrame::m_pThis->Show(CashReward_Strong); });
    ExplainCaptions(*this, {"CanvasMain.CanvasMore.CanvasNobility.PropertyCanvas",
                            "CanvasMain.CanvasMore.CanvasConsortia.Canvas.PropertyCanvas",
                            "CanvasMain.CanvasMore.CanvasHeroes.PropertyCanvas",
                            "CanvasMain.CanvasMore.CanvasSkin.PropertyCanvas"});
    // Set once and for all, because Canvas0 holds the talent one level above the player's at each
    // refresh; the talents move through the cells, the effect stays.
    Get(std::string(Talents) + ".Canvas0.Image")->ResetEffectTags({ComesNext});
    // The cards are gathered at the click from the same list that fills the box, in the same
    // order, so the clicked place serves as the index of the card to open.
    BindShownHeroes(m_heroes, this, "CanvasMain.ListBox", [](int place) {
        std::vector<SOCIAL_HEROINFO> cards;
        std::ranges::transform(my<Player_Profile>()->GetShowHeroes(), std::back_inserter(cards), ToSocialHero);
        ChatHeroInfoFrame::m_pThis->Show(std::move(cards), size_t(place));
    });
}

void PersonalCenterFrame::_initData() {
    Listen(PlayerRenamed, &PersonalCenterFrame::_refreshBaseInfo);
    Listen(AvatarChanged, &PersonalCenterFrame::_refreshBaseInfo);
    Listen(TalentsChanged, &PersonalCenterFrame::_onMsgRefreshTalents);
    Listen(ProfileNewsChanged, &PersonalCenterFrame::_refreshRedTips);
    _refresh();
}

bool PersonalCenterFrame::RiseToTop(BaseFrame* above, BaseFrame* popped) {
    // The base call comes first, so that _isTop judges the new order of the frames. The frames
    // that lay above may have changed the name, the heroes or the talents, hence the full redraw.
    const bool rises = FormBase2::RiseToTop(above, popped);
    if (_isTop()) _refresh();
    return rises;
}

void PersonalCenterFrame::_refresh() {
    if (!IsShow()) return;
    _refreshBaseInfo();
    _refreshMoreInfo();
    _refreshListBox();
    _refreshProperties();
    _refreshRedTips();
}

// ---- name, head and frame

void PersonalCenterFrame::_refreshBaseInfo() {
    constexpr int UserId = 34868;
    const PlayerBase* user = GetMainPlayer();
    Get<D_AvatarCanvas>("CanvasMain.CanvasInfo.CanvasAvatar.AvatarCanvas")->SetAvatar(nullptr);
    Text("CanvasMain.CanvasInfo.LabelName", user->GetName());
    Text("CanvasMain.CanvasInfo.LabelPower", "%d", user->GetBattlePower());
    // Editions under this setting label the number with a fixed word, the others with a phrase
    // from the text table.
    const bool isNamed = Service::isEdition("editionsNamingUserId");
    Text("CanvasMain.CanvasInfo.Label", isNamed ? "UserID" : GetTextInfo(UserId));
    Text("#LabelID", "%lld", user->GetUserId());
}

void PersonalCenterFrame::_refreshMoreInfo() {
    // Without a rank, the picture and the label stay as they were.
    if (const T_NobilityInfo* rank = GetMainPlayer()->GetNobilibyInfo()) {
        Image("CanvasMain.CanvasMore.CanvasNobility.Image", rank->Icon);
        TextId("CanvasMain.CanvasMore.CanvasNobility.Label", rank->RankId);
    }
    // The record is read even for a player without an alliance; IsIn tells the two cases apart,
    // and exactly one of the two canvases is visible.
    const MSG_RESP_CONSORTIAMYSELF* alliance = GetMainPlayer()->GetConsortiaMySelf();
    Visible({{"CanvasMain.CanvasMore.CanvasConsortia.Canvas", alliance->IsIn()},
             {"CanvasMain.CanvasMore.CanvasConsortia.CanvasNull", !alliance->IsIn()}});
    if (alliance->IsIn()) {
        const std::string canvas = "CanvasMain.CanvasMore.CanvasConsortia.Canvas.";
        Get<D_AllianceFlagCanvas>(canvas + "AllianceFlagCanvas")->SetFlag(alliance->bannerId);
        Text(canvas + "Label", PlainText(alliance->name()));
    }
    Text("CanvasMain.CanvasMore.CanvasHeroes.Label", "%d", my<Player_Profile>()->GetHeroMarkNum());
    // Number and total are separate labels: 12 of 40 heroes appear as "12" and "/40".
    Text("CanvasMain.CanvasMore.CanvasHeroes.LabelTotal", "/%d", StaticDB::GetHeroManual().size());
    Text("CanvasMain.CanvasMore.CanvasSkin.Label", "%d", Player_HeroSkin::m_pThis->GetHeroSkinNum());
    Text("CanvasMain.CanvasMore.CanvasSkin.LabelTotal", "/%d", StaticDB::GetHeroSkins().size());
}

void PersonalCenterFrame::_refreshListBox() {
    const std::vector<Hero*> heroes = my<Player_Profile>()->GetShowHeroes();
    // The label for an empty list and the list draw on the same copy of the heroes, so they can't
    // disagree.
    Visible("#LabelEmpty", heroes.empty());
    FillShownHeroes(m_heroes, heroes);
}

// ---- the next rank of nobility

void PersonalCenterFrame::_refreshProperties() {
    const int level = GetMainPlayer()->GetNobilityLvId();
    // Gives the talent n levels above the player's, or null past the end of the table. At level 7
    // the cells show 8, 9 and 10; if the table ends at 9, the third cell is blank, and at level 9
    // the tip replaces the whole row.
    const auto next = [=](int n) { return StaticDB::GetNobilityTalentAdd(level + n, Nobility_Ordinary); };
    Visible({{"#LabelTip", !next(1)}, {Talents, next(1)}});
    ForEach("CanvasMain.CanvasProperty.Canvas%d", 0, 2, [&](D_Canvas& cell, int n) {
        const T_NobilityTalentAdd* talent = next(n + 1);
        cell.Visible({{"Image", talent}, {"Label", talent}});
        // A cell without a talent may still have the click handler of an earlier one, so it must
        // not take touches.
        cell.SetTouchEnable(talent);
        if (talent) _updateNobilityTalentAdd(cell, *talent);
    });
}

void PersonalCenterFrame::_updateNobilityTalentAdd(D_Canvas& cell, const T_NobilityTalentAdd& talent) {
    const PlayerResInfo* info = TalentInfo(talent.type);
    // A kind without an entry leaves the cell as it was, with its earlier click handler.
    if (!info) return;
    cell.setVisible(true);
    cell.Image("Image", info->Icon);
    cell.Text("Label", TalentValue(talent.type, talent.value));
    // Bound anew at each refresh, since the cell stands for another level once a talent is bought.
    // The level is copied, so the handler doesn't depend on the talent reference.
    cell.OnClick(
        [this, level = talent.level](D_Control*) {
            SetPopFrame(Nobility_TalentFrame::m_pThis);
            Nobility_TalentFrame::m_pThis->ShowNobilityTalent(level, Nobility_Ordinary, false);
        },
        Audio_None);
}

void PersonalCenterFrame::_onMsgRefreshTalents(int kind) {
    enum { Awards = 2 };
    // Kinds 0 and 1 touch the talents. Kind 2 concerns only the awards, which these cells don't
    // show; the red tips have an event of their own.
    if (kind < Awards && IsShow()) _refreshProperties();
}

// True if today's reward is unclaimed or a pack of the own rank or a lower one isn't bought yet.
// At rank 2 the loop asks for 2, 1 and 0; without a rank it starts at -1, doesn't run, and the
// reward alone decides.
static bool hasNobilityNews() {
    const PlayerBase* user = GetMainPlayer();
    const T_NobilityInfo* rank = user->GetNobilibyInfo();
    bool isMissing = !user->GetNobilityGainAward();
    for (int level = rank ? rank->index : -1; level >= 0; --level)
        isMissing |= !Player_Power::m_pThis->IsNobilityGiftPurchased(level);
    return isMissing;
}

void PersonalCenterFrame::_refreshRedTips() {
    // Also called straight from an event, which can come while the screen is hidden, so the check
    // in _refresh is not enough.
    if (!IsShow()) return;
    _refreshRedTip("#ButtonAvatar",
                   Player_HeroSkin::m_pThis->HasRedPlayerAvatar() || my<Player_Profile>()->HasRedPlayerAvatarFrame());
    _refreshRedTip(ButtonNobility, hasNobilityNews());
}

// ---- buttons

void PersonalCenterFrame::_onClickButtonAvatar() {
    // Opens the page that has the news. The frames come first only if they alone have some; with
    // news on both pages or on neither, the heads do.
    const bool hasFramesAlone =
        my<Player_Profile>()->HasRedPlayerAvatarFrame() && !Player_HeroSkin::m_pThis->HasRedPlayerAvatar();
    PlayerAvatarFrame::m_pThis->Show(hasFramesAlone ? Avatar_Frames : Avatar_Heads, true);
}

void PersonalCenterFrame::_rename() {
    constexpr int NoNameTag = 154;
    // Refuse passes its condition on, so without a name tag the method ends here. The tag is only
    // counted, not used up, at this point.
    if (Refuse(!CItemMgr::m_pThis->GetItemNumByID(ItemId_NameTag), NoNameTag)) return;
    CreateRoleFrame::m_pThis->Show(this);
    CreateRoleFrame::m_pThis->UpadatePlayerName();
}

void PersonalCenterFrame::_editCity() {
    constexpr int FromLevel = 6, TooEarly = 34272;
    const Building* centre = GetMainPlayer()->GetCityCenter();
    // A missing centre counts as too early, and testing it first keeps the level from being read
    // through null. Level 5 is refused, level 6 passes.
    if (Refuse(!centre || centre->level < FromLevel, TooEarly)) return;
    // Nothing of this frame is used after it closes; the edit map belongs to the player.
    Close(true);
    my<Player_EditMap>()->CreateEditMap();
}
