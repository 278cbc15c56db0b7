// The gift bags' page of first purchases: one gift at a time, with its picture.
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Task/Player_GiftTask.h"
#include "Classes/UI/Payment/GiftPage.h"
#include "uitoolkit/D_Canvas.h"

namespace {

// Only ShowOffer is needed here: through OnGround and WithOffers, GiftBagFrame shows the common
// background and handles the choice of offer and the time left.
class GiftFirstPage : public GiftPage {
  public:
    static inline Single<GiftFirstPage> m_pThis;
    GiftFirstPage() : GiftPage("FirstCanvas", OnGround | WithOffers) {}

  private:
    void ShowOffer(const T_GetGiftTaskCommentInfo& offer) override;
};

const GiftPage::For s_page(GiftTab_First, GiftFirstPage::m_pThis);

void GiftFirstPage::ShowOffer(const T_GetGiftTaskCommentInfo& offer) {
    const MSG_RESP_GIFTTASK_SUBCOMMENT_TEMP* gift = offer.gifts.empty() ? nullptr : &offer.gifts.front();
    const GiftTask* task = gift ? my<Player_GiftTask>()->GetGiftTask(gift->task) : nullptr;
    // Set before the return, so an offer with no gifts can't leave the former gift's button on
    // show.
    Visible("Btn", task);
    if (!gift) return;
    const MSG_RESP_GIFTTASK_EXTENDURLINFO* link = my<Player_GiftTask>()->GetGiftTaskExtendUrlInfo(gift->task);
    Visible("TipInfo", link && link->discount);
    if (link) Text("TipInfo.Num", "%d%%", int(link->discount));
    ShowGiftPicture(*this, "Img", gift->task, "ui/res/giftbag/f_1.png");
    Rewards("Item_%d", gift->Rewards());
    if (GetControl("Text")) Text("Text", offer.offer.Description());
    // A gift without its task is still shown with its picture and rewards, but it can't be bought,
    // as the button is already hidden.
    if (!task) return;
    auto* button = Get<D_Canvas>("Btn");
    if (D_Control* icon = button->GetControl("Icon")) icon->setVisible(!task->isDone);
    // The price stands until the task is done; after that the label says so and the button is
    // disabled.
    task->isDone ? button->TextId("Label", Phrase::AlreadyTaken) : button->Text("Label", "%d", int(gift->diamonds));
    button->HideLeftovers({"PcIdCash"});
    Enable("Btn", !task->isDone);
    Click("Btn", [id = int(gift->task)] { ClickGift(id); });
}

}  // namespace
