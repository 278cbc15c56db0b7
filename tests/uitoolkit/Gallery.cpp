// One screen with every kind of control, drawn in the windows of a tablet, a television and a long phone.
#include "Classes/DBC/StaticDB_Language.h"
#include "Classes/Logic/Configuration.h"
#include "Classes/UI/Common/FrameManager.h"
#include "engine/Files.h"
#include "engine/Log.h"
#include "tests/support/Canvas.h"
#include "uitoolkit/D_CheckBox.h"
#include "uitoolkit/D_Frame.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_LayoutSwitch.h"
#include "uitoolkit/D_ListBox_Binder.h"
#include "uitoolkit/D_Progress.h"
#include "uitoolkit/D_ProgressEx.h"
#include "uitoolkit/D_Slider.h"
#include "uitoolkit/D_TimerImage.h"
#include "uitoolkit/KqScrollLabel.h"
#include "uitoolkit/RoundMoveCanvas.h"

using namespace engine;

namespace {

struct Window {
    const char* name;
    int width, height;
    u8 language;
    friend void PrintTo(const Window& window, std::ostream* out) { *out << window.name; }
};

// The labels whose texts are larger than their boxes.
std::string cutTexts(const std::vector<Ptr<D_Control>>& controls) {
    std::string cut;
    for (D_Control* control : controls) {
        if (!control->isVisible()) continue;
        if (auto* list = dynamic_cast<D_ListBox*>(control))
            for (D_Canvas* row : list->GetItems()) cut += cutTexts(row->GetControls());
        if (auto* canvas = dynamic_cast<D_Canvas*>(control)) cut += cutTexts(canvas->GetControls());
        auto* label = dynamic_cast<D_Label*>(control);
        if (!label || label->GetText().empty()) continue;
        const Size text = label->getFontContentSize(), box = label->getContentSize();
        constexpr float Margin = 1.2f;  // a line's height leaves room for what few letters have
        if (text.width > box.width + 1 || text.height > box.height * Margin) cut += label->GetText() + "\n";
    }
    return cut;
}

class Gallery : public testing::TestWithParam<Window>, public D_Paths {
  protected:
    D_Control* GetControl(std::string_view path) override { return m_frame->GetControl(path); }
    std::string _describe() const override { return "Gallery"; }
    void open();
    void fillItem(D_Canvas& cell, int number);
    void fillQuest(D_Canvas& cell, int number);

    D_Frame* m_frame = nullptr;
    D_ListBox_Binder<int> m_items, m_quests;
};

void Gallery::fillItem(D_Canvas& cell, int number) {
    constexpr const char* Boxes[] = {"white", "green", "blue", "purple", "orange"};
    cell.Image("Item.Box", "ui/res/common/box_%s.png", Boxes[number % 5]);
    cell.Image("Item.Icon", "icon/item/potion.png");
    cell.Text("Item.Count", "%d", number * 12);
}

void Gallery::fillQuest(D_Canvas& cell, int number) {
    fillItem(cell, number);
    cell.TextId("Text", 914014, number);
    cell.TextId("Claim.Label", 914013);
    cell.Get<D_ProgressEx>("Bar")->SetContentValue(number * 23 % 100);
}

void Gallery::open() {
    const std::string file = "ControlsFrame.xml";
    m_frame = D_UI::m_pThis->LoadFrame(FrameManager::m_pThis->GetLayoutFolder() + file);
    D_LayoutSwitch::Instance()->SwitchLayout(file, m_frame);
    m_frame->SetVisible(true);
    m_frame->GetRoot()->reloadTexture();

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

    auto* slider = autorelease(new D_Slider(Get("Main.Inputs.Slider")->_width(), Get("Main.Inputs.Slider")->_height()));
    Get<D_Canvas>("Main.Inputs.Slider")->Append(slider, "Slider");
    slider->SetProBackground(Img_File, "ui/res/common/bar_back_long.png");
    slider->SetContentImage(Img_File, "ui/res/common/bar_gold.png");
    slider->SetBarImage(Img_File, "ui/res/common/thumb.png");
    slider->SetContentValue(40);

    auto* holder = Get<D_Canvas>("Main.Ring");
    auto* ring = autorelease(new RoundMoveCanvas(holder->_width(), holder->_height(), 30, 2, 2, false, 1));
    holder->Append(ring, "Ring");
    ring->SetTemplate(Get<D_Canvas>("Main.Ring.Card"));
    ring->SetRoundCanvas(Get<D_Canvas>("Main.Ring.Places"));
    for (int i = 1; i <= 5; ++i) {
        auto* card = static_cast<D_Canvas*>(ring->Append(i == 5));
        card->setVisible(true);
        fillItem(*card, i);
    }

    m_items.Bind(this, "#Row", &Gallery::fillItem);
    m_quests.Bind(this, "#Quests", &Gallery::fillQuest);
    m_items.BindItemDatas({1, 2, 3, 4, 5, 6, 7});
    m_quests.BindItemDatas({1, 2, 3, 4, 5, 6, 7});
    m_items.HighlightItemCell(1);
}

}  // namespace

TEST_P(Gallery, ShowsEveryKindOfControl) {
    static std::string s_faults;
    captureLog([](const char* line) {
        if (strstr(line, "ui/")) s_faults += line;
    });
    const Window& window = GetParam();
    Files::instance()->setPackage(BUILD_DIR "/content");
    Canvas canvas(window.width, window.height);
    g_Lang = window.language;
    StaticDB::_initLang();
    D_UI::m_pThis->Init(canvas.scene());
    open();
    for (int i = 0; i < 3; ++i) Director::instance()->frame(1 / 30.f);
    EXPECT_EQ(cutTexts(m_frame->GetControls()), "");
    EXPECT_EQ(s_faults, "");
    canvas.save(std::string(BUILD_DIR "/") + window.name + ".png");
}

INSTANTIATE_TEST_SUITE_P(Windows, Gallery,
                         testing::Values(Window{"tablet", 1024, 768, 2}, Window{"television", 1920, 1080, 2},
                                         Window{"phone", 2400, 1080, 2}, Window{"arabic", 1920, 1080, 15}),
                         [](const auto& info) { return info.param.name; });
