// Buildings that are bought with fires for the defence, and the alliances that can be robbed.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/DBC/StaticDB_Corps.h"
#include "Classes/DBC/StaticDB_HolyFire.h"
#include "Classes/Logic/City/Player_EditMap.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/HolyFire/Player_HolyFire.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "Classes/UI/Common/Cells/AllianceCells.h"
#include "Classes/UI/Common/NodePicture.h"
#include "Classes/UI/HolyFire/HolyFireFrame.h"
#include "Classes/UI/HolyFire/HolyFireRankFrame.h"
#include "Classes/UI/HolyFire/HolyFireReportFrame.h"
#include "Classes/UI/HolyFire/HolyFireThirdAtkOptFrame.h"
#include "Classes/UI/HolyFire/HolyFireThirdBuffFrame.h"
#include "engine/Action.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ListBox.h"
#include "uitoolkit/Lacking.h"

// The data is looked up on each call, so a click handler that runs later reads the values of that
// moment and not those of the last refresh.
static const MSG_RESP_FLAME_INFO_NEW& info() { return Player_HolyFire::m_pThis->GetInfo(); }

// ---- buildings

void HolyFireFrame::_refershTab_3() {
    auto* list = Get<D_ListBox>("Tab_3.List");
    list->RemoveAll();
    Text("Tab_3.BottomCanvas.FireNumLabel", "%d", u32(info().flames));
    Click("Tab_3.BottomCanvas.GoBtn", [this] {
        // The editor works on the player's own layout. While that is still empty, a click just
        // requests it and the frame stays open; a later click finds the layout and goes on to the
        // editor.
        if (Player_HolyFire::m_pThis->GetLayout(GetUserId()).empty())
            return RequestBattleBuildInfo(GetUserId(), FlameLayout_See);
        Close(false);
        my<Player_EditMap>()->CreateHolyFireEidtMap(GetUserId());
    });
    for (const T_HolyFireArrowInfo& offer : StaticDB::GetHolyFireArrows()) {
        const T_BuildInfo* building = StaticDB::GetBuildInfo(offer.BuildId);
        // An offer whose building is missing from the static tables gets no card, as its name and
        // description couldn't be read.
        if (!building) continue;
        auto* card = list->Append()->Get<D_Canvas>("CanvasItem");
        // Having exactly the price is enough: with 500 fires, an offer for 500 is paid and one for
        // 501 is not. The result greys the picture, recolours both labels and picks the fire
        // background.
        const bool isPaid = offer.FlameNum <= info().flames;
        ShowNode(card->GetControl("item_canvas.ImgBuild"),
                 ActionPlayer::GetNodeWithShadow(offer.BuildId, offer.BuildLevel), 0.3f, !isPaid);
        card->Text("item_canvas.NumLabel", "X%d", offer.BuildNum);
        card->Text("NameLabel", "%s %s", GetTextInfo(building->NameId),
                   FormatText(GetTextInfo(Phrase::Lv), {offer.BuildLevel}));
        card->Text("FireNumLabel", "%d", offer.FlameNum);
        for (const char* label : {"NameLabel", "FireNumLabel"}) ShowLacking(*card, label, !isPaid, {{250, 67, 25}});
        // The bool fills the %d, so a paid offer uses picture 0 and an unpaid one picture 1.
        card->Image("FireBkg", "ui/res/HolyFire/fireSecond_%d.png", !isPaid);
        card->Get<D_Label>("MsgLabel")->CreateScrollLabel("ScrollLabComment", card);
        card->TextId("MsgLabel", int(building->TextId));
        card->Visible({{"item_canvas", true}, {"MsgLabel", false}});  // the list uses its rows again, turned or turning
        // A turn narrows the card to width 0. A row taken over in the middle of one would
        // otherwise start too narrow to be seen.
        card->setScale(1);
        // The front turns by its picture alone, the back by a click anywhere on the card. The
        // card's own handler therefore ignores clicks while the front is visible, and plays the
        // sound itself so that an ignored click stays silent.
        card->Click("item_canvas.ImgEx", [this, card] { _turnCard(*card); });
        card->OnClick(
            [this, card](D_Control*) {
                if (card->Get("item_canvas")->isVisible()) return;
                PlayClickSound();
                _turnCard(*card);
            },
            Audio_None);
    }
}

// The card's back describes the building.
void HolyFireFrame::_turnCard(D_Canvas& card) {
    namespace act = engine::act;
    // Seconds for half a turn; the whole turn takes 0.3.
    constexpr float Half = 0.15f;
    // The sides are swapped while the card has no width, so the change itself can't be seen.
    card.runAction(act::sequence({act::scaleTo(Half, 0, 1), act::call([&card] {
                                      // The visible side is read in the middle of the turn, not at
                                      // the click. If the front is visible then, the back comes
                                      // next, and the other way round.
                                      const bool showsBack = card.Get("item_canvas")->isVisible();
                                      card.Visible({{"item_canvas", !showsBack}, {"MsgLabel", showsBack}});
                                  }),
                                  act::scaleTo(Half, 1, 1)}));
}

// ---- alliances

void HolyFireFrame::_refershTab_4() {
    TextId("Tab_4.BottomCanvas.TimesLabel", Phrase::AttacksLeft, int(info().attacks));
    Click("Tab_4.BottomCanvas.BuffBtn", [this] {
        SetPopFrame(HolyFireThirdBuffFrame::m_pThis);
        HolyFireThirdBuffFrame::m_pThis->Show();
    });
    // The ranking opens just for players who have joined; others get a message. The reports below
    // have no such condition.
    Click("Tab_4.BottomCanvas.RankBtn", [] {
        if (!Refuse(!Player_HolyFire::m_pThis->HasJoined(), Phrase::NotTakingPart))
            HolyFireRankFrame::m_pThis->Show(true);
    });
    Click("Tab_4.BottomCanvas.CapBtn", [] { HolyFireReportFrame::m_pThis->Show(true); });
    auto* list = Get<D_ListBox>("Tab_4.List");
    const auto& targets = Player_HolyFire::m_pThis->GetTargets();
    // The rows are kept as long as the number of alliances stays the same, and are then filled
    // again in place. This has to come before the loop, which expects a row for each target.
    if (list->Count() != int(targets.size())) list->Build(int(targets.size()));
    for (int row = 0; const MsgFlameGuildInfo& alliance : targets) {
        auto* item = list->Data(row++)->Get<D_Canvas>("Item");
        item->Text("Name", PlainText(TextOf(alliance.name)));
        item->Text("Num", "%d", u32(alliance.flames));
        ShowBanner(*item, "Flag", alliance.banner);
        const T_CorpsBannerInfo* banner = StaticDB::GetCorpsBannerInfo(alliance.banner);
        // The empty list matters: the rows are used again, and without it an alliance could keep
        // the effects of the one that stood there before. A banner missing from the static tables
        // counts as one without effects.
        item->Get("Flag")->ResetEffectTags(banner && banner->Cash >= 1 ? std::vector<u16>{22, 23} : std::vector<u16>{});
        // The handler holds its own copy of the alliance, because the targets may have been
        // replaced by the time of the click.
        item->OnClick([this, alliance](D_Control*) {
            Close(false);
            HolyFireThirdAtkOptFrame::m_pThis->Show(alliance);
        });
    }
}
