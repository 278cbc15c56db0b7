/*
 * Runs the page on which eggs are merged, with one layout row for each of two training types.
 * Refresh sets what depends on the player's eggs, such as pictures and picker limits, and ends in
 * _refreshRes, which writes the costs for the chosen number. Changes of the picker or of resources
 * need only that second step. A click on a train button stores the kind and number of eggs, and
 * RequestEggUp sends them later.
 */
#include "Classes/UI/Pet/PetEggTrainFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Hero/Player_Pet.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Text.h"
#include "Classes/UI/Common/AlertSimpleFrame.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/Cells/D_NumPickerCanvas.h"
#include "Classes/UI/Hero/HeroTrainTabs.h"
#include "Classes/UI/Hero/HostPage.h"
#include "Classes/UI/Payment/PayType.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/Lacking.h"

constexpr int Types = 2;

static const HostPage s_page(Train_PetEggs, PetEggTrainFrame::m_pThis);

D_Canvas& PetEggTrainFrame::_canvas(int type) {
    return *Get<D_Canvas>(FormatText("CanvasMain.CanvasBody.Canvas%d", {type}));
}

void PetEggTrainFrame::_initUI() {
    for (int type = 1; type <= Types; ++type) {
        // The type is captured by value, because the handler outlives the loop.
        _canvas(type).Click("CanvasAddHero.ButtonTrain", [this, type] { _onClickButtonTrain(type); });
        auto* picker = _canvas(type).Get<D_NumPickerCanvas>("NumPick");
        picker->SetIsUseEditBox(true, 5);
        picker->SetCallback([this](int) { _refreshRes(); });
    }
    Click(
        "CanvasMain.CanvasBody", [this] { _refreshRes(); }, Audio_None);
}

void PetEggTrainFrame::_initData() {
    m_trainEggKind = 0;
    ShowTrainTabs(*this, Train_PetEggs);
    Listen(ResourceChanged, &PetEggTrainFrame::_refreshRes);
    Refresh(false);
}

void PetEggTrainFrame::Refresh(bool) {
    for (int type = 1; IsShow() && type <= Types; ++type)
        if (const T_PetEggTrain* training = StaticDB::GetPetEggTrainByType(type)) _refreshItem(type, *training);
}

void PetEggTrainFrame::_refreshItem(int type, const T_PetEggTrain& training) {
    constexpr u16 Glow = 474;
    Player_Pet& pets = *Player_Pet::m_pThis.get();
    const auto [kind, needed] = training.PetEggCondition;
    // The number of merges that the eggs suffice for: 7 eggs at 3 each give 2. A need of 0 gives 0
    // instead of a division by zero.
    const int times = needed > 0 ? pets.GetPetEggNum(kind) / needed : 0;
    // Limited by the room left for the resulting eggs, so 2 possible merges with room for 1 give
    // 1. The lower bound of 0 keeps a negative number from turning into a huge unsigned one.
    const u32 most = u32(std::max(std::min(times, pets.GetPetEggRemainNum(training.ResultID)), 0));
    D_Canvas& row = _canvas(type);
    // A row's layout may lack one of these pictures, so each is looked up before it is set.
    for (const auto& [path, egg] : {std::pair("CanvasHead.ImgEgg", int(training.ResultID)),
                                    std::pair("CanvasAddHero.CanvasSelected.ImgEgg", int(kind))})
        if (row.GetControl(path)) row.Image(path, Player_Pet::GetPetEggResourse(egg));
    row.Text("CanvasHead.LabelCount", "%d", pets.GetPetEggNum(training.ResultID));
    ShowLacking(row, "CanvasAddHero.CanvasSelected.Label", times < 1, {{255, 38, 38}});
    auto* picker = row.Get<D_NumPickerCanvas>("NumPick");
    picker->SetPicker(most, times >= 1, times >= 1);
    picker->SetGray(times < 1 || most == 1);
    // Depends on the eggs alone, not on the room for new ones. With full nests the button stays
    // on, and the click tells the player why nothing can be merged.
    row.Enable("CanvasAddHero.ButtonTrain", times >= 1);
    row.Get("ImageBg")->StopUIEffect();
    // The glow means that one merge can be paid for, whatever number is picked.
    if (times >= 1 && IsPlayerTypeResEnough(&training.ResourcesCondition)) row.Get("ImageBg")->PlayUIEffect(Glow);
    // Comes after SetPicker, because it reads the picker's value.
    _refreshRes();
}

void PetEggTrainFrame::_refreshRes() {
    for (int type = 1; IsShow() && type <= Types; ++type) {
        const T_PetEggTrain* training = StaticDB::GetPetEggTrainByType(type);
        if (!training) continue;
        D_Canvas& row = _canvas(type);
        // A picker at 0 still shows the price of one merge.
        const int count = std::max(int(row.Get<D_NumPickerCanvas>("NumPick")->GetValue()), 1);
        const auto [kind, needed] = training->PetEggCondition;
        TypeResInfoBig cost = training->ResourcesCondition;
        // Only the copy is multiplied. With 3 merges at 200 and 3 eggs each, the cost is 600, and
        // a player with 7 eggs sees 7/9.
        cost.amount *= count;
        row.Get<D_ItemNewCanvas>("CanvasAddHero.CanvasItem.ItemNewCanvas")->SetTypeResInfoBig(cost, true, 0, true);
        row.Text("CanvasAddHero.CanvasSelected.Label", "%d/%d", Player_Pet::m_pThis->GetPetEggNum(kind),
                 needed * count);
    }
}

void PetEggTrainFrame::_onClickButtonTrain(int type) {
    constexpr int Begin = 113140, NestsAreFull = 34748;
    const T_PetEggTrain* training = StaticDB::GetPetEggTrainByType(type);
    if (!training || Refuse(!Player_Pet::m_pThis->GetPetEggRemainNum(training->ResultID), NestsAreFull)) return;
    // Kind and number are fixed before the dialog opens, so the request matches what was asked
    // even if the picker changes afterwards.
    m_trainEggKind = training->ResultID;
    m_trainCount = int(_canvas(type).Get<D_NumPickerCanvas>("NumPick")->GetValue());
    const auto [kind, id, amount] = training->ResourcesCondition;
    const Player_Res::ResItem cost{RewardTypeChangeResType(kind), amount * m_trainCount};
    AlertSimpleFrame::m_pThis->Show(Phrase::Notice, Begin, [this, cost] {
        // If the supply dialog takes over because resources are lacking, no request is sent here.
        // Otherwise it goes out without credit.
        if (!Player_Res::AlertSupplyWithItemToType({cost}, PayAlert_TrainPetEggs, {}, m_parent)) RequestEggUp(0);
    });
}

void PetEggTrainFrame::RequestEggUp(int withCredit) { RequestPetEggUpGrade(m_trainEggKind, m_trainCount, withCredit); }
