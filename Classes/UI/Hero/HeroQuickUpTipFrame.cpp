/*
 * Asks the player to confirm a payment that exceeds the need, and lists each surplus resource with
 * its amount. The answer goes straight to the base frame.
 */
#include "Classes/UI/Hero/HeroQuickUpTipFrame.h"

#include "Classes/DBC/Phrase.h"
#include "uitoolkit/D_ListBox.h"
#include "uitoolkit/D_ResImage.h"

void HeroQuickUpTipFrame::Show(const std::vector<ResItemEx>& surplus, Answer answer) {
    constexpr int TooMuch = 914821;
    AlertSimpleFrame::Show(Phrase::Notice, TooMuch, std::move(answer));
    auto* list = Get<D_ListBox>("#List");
    list->RemoveAll();
    for (const ResItemEx& resource : surplus) {
        D_Canvas* row = list->Append();
        // Counted after the append, so odd rows get the background.
        row->Visible("Bkg", list->Count() % 2);
        row->Get<D_ResImage>("Res")->SetResID(resource.type);
        row->Text("N", "%lld", resource.amount);
    }
}
