// A screen with every kind of control, drawn in the windows of a tablet, a television and a long phone.
#include "tests/support/Showroom.h"
#include "uitoolkit/D_CheckBox.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ListBox_Binder.h"
#include "uitoolkit/D_Progress.h"
#include "uitoolkit/D_ProgressEx.h"
#include "uitoolkit/D_Slider.h"
#include "uitoolkit/D_TimerImage.h"
#include "uitoolkit/KqScrollLabel.h"
#include "uitoolkit/RoundMoveCanvas.h"

using namespace engine;

namespace {

// The fixture plays the part of a screen: it is a D_Paths whose paths lead into m_frame, and the
// owner to which both list binders are bound. open() has to set m_frame before a path is looked
// up. The frame comes from the test's Showroom, which ends before the fixture does.
class Gallery : public testing::TestWithParam<Showroom::Window>, public D_Paths {
  protected:
    D_Control* GetControl(std::string_view path) override { return m_frame->GetControl(path); }
    std::string _describe() const override { return "Gallery"; }
    void open(Showroom& room);
    void fillItem(D_Canvas& cell, int number);
    void fillQuest(D_Canvas& cell, int number);

    D_Frame* m_frame = nullptr;
    D_ListBox_Binder<int> m_items, m_quests;
};

void Gallery::fillItem(D_Canvas& cell, int number) {
    constexpr const char* Boxes[] = {"white", "green", "blue", "purple", "orange"};
    // Number 1 gets the green box, 4 the orange one, and 5 starts again with white.
    cell.Image("Item.Box", "ui/res/common/box_%s.png", Boxes[number % 5]);
    cell.Image("Item.Icon", "icon/item/potion.png");
    cell.Text("Item.Count", "%d", number * 12);
}

void Gallery::fillQuest(D_Canvas& cell, int number) {
    // A quest's cell therefore needs the Item controls as well as its own.
    fillItem(cell, number);
    cell.TextId("Text", 914014, number);
    cell.TextId("Claim.Label", 914013);
    // The remainder keeps the value below 100 and makes the bars differ: the numbers 1 to 7 give
    // 23, 46, 69, 92, 15, 38 and 61.
    cell.Get<D_ProgressEx>("Bar")->SetContentValue(number * 23 % 100);
}

void Gallery::open(Showroom& room) {
    // Comes first, because the paths below are looked up in this frame.
    m_frame = room.open("ControlsFrame.xml");
    TextId("Main.Buttons.Accept.Label", 914006);
    TextId("Main.Buttons.Details.Label", 914007);
    TextId("Main.Buttons.NotYet.Label", 914008);
    Grey("Main.Buttons.NotYet");
    Grey("Main.Pictures.Grey");
    Get<D_CheckBox>("Main.Buttons.Sound")->SetChecked(true);
    Text("Main.Inputs.Password", "secret");
    Get<D_TimerImage>("Main.Pictures.Timer")->setPercentage(70);
    Get<D_Progress>("Main.Bars.Stack")->SetContentValue(60);
    Get<D_ProgressEx>("Main.Bars.Bar")->SetContentValue(35);
    Get<D_Label>("Main.Notice.Text")->CreateScrollLabel("Scroll", Get<D_Canvas>("Main.Notice"));
    TextId("Main.Notice.Text", 914015);

    // The layout has just an empty canvas here. The slider is made in code to that canvas's size
    // and hung into it, and autorelease leaves it to its parent.
    auto* slider = autorelease(new D_Slider(Get("Main.Inputs.Slider")->_width(), Get("Main.Inputs.Slider")->_height()));
    Get<D_Canvas>("Main.Inputs.Slider")->Append(slider, "Slider");
    slider->SetProBackground(Img_File, "ui/res/common/bar_back_long.png");
    slider->SetContentImage(Img_File, "ui/res/common/bar_gold.png");
    slider->SetBarImage(Img_File, "ui/res/common/thumb.png");
    slider->SetContentValue(40);

    auto* holder = Get<D_Canvas>("Main.Ring");
    auto* ring = autorelease(new RoundMoveCanvas(holder->_width(), holder->_height(), 30, 2, 2, false, 1));
    holder->Append(ring, "Ring");
    // The ring gets its template and its places before the first card is appended.
    ring->SetTemplate(Get<D_Canvas>("Main.Ring.Card"));
    ring->SetRoundCanvas(Get<D_Canvas>("Main.Ring.Places"));
    for (int i = 1; i <= 5; ++i) {
        // The argument is true for the fifth card alone, the last one.
        auto* card = static_cast<D_Canvas*>(ring->Append(i == 5));
        card->setVisible(true);
        fillItem(*card, i);
    }

    // Each list is told how to fill a cell before it gets its data, and a cell is highlighted once
    // the data are there.
    m_items.Bind(this, "#Row", &Gallery::fillItem);
    m_quests.Bind(this, "#Quests", &Gallery::fillQuest);
    m_items.BindItemDatas({1, 2, 3, 4, 5, 6, 7});
    m_quests.BindItemDatas({1, 2, 3, 4, 5, 6, 7});
    m_items.HighlightItemCell(1);
}

}  // namespace

TEST_P(Gallery, ShowsEveryKindOfControl) {
    Showroom room(GetParam());
    open(room);
}

// The last window has the television's size and differs in its fourth number, 15, the value of
// g_Lang that the label tests use for the right-to-left language. The names become part of the
// tests' names, so they must be unique and free of spaces.
INSTANTIATE_TEST_SUITE_P(Windows, Gallery,
                         testing::Values(Showroom::Window{"tablet", 1024, 768, 2},
                                         Showroom::Window{"television", 1920, 1080, 2},
                                         Showroom::Window{"phone", 2400, 1080, 2},
                                         Showroom::Window{"arabic", 1920, 1080, 15}),
                         [](const auto& info) { return info.param.name; });
