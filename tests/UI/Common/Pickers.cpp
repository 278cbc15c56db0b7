/*
 * Puts one picker at a time into a small layout, works it by taps, typing and holding, and
 * compares the numbers that its callback reports. Picker<T> does the common part: its constructor
 * writes the layout and shows it, tell() gives a callback that appends to told, and the tests read
 * told as the history of what was reported. Each report counts, so one too many fails a test just
 * as a wrong one does.
 */
#include "Classes/UI/Common/Cells/D_NumPickerCanvas.h"
#include "Classes/UI/Common/Cells/D_NumPickerSerchCanvas.h"
#include "Classes/UI/Common/Cells/D_PagePickerCanvas.h"
#include "Folders.h"
#include "engine/Files.h"
#include "tests/support/Ui.h"
#include "uitoolkit/D_EditBox.h"

namespace {

// One picker of the sample layouts, and the numbers that it reports.
template <class T>
struct Picker {
    explicit Picker(const std::string& layout) {
        engine::Files::instance()->setPackage(BUILD_DIR "/content");
        engine::Files::instance()->addSearchPath(ui.package.path());
        const std::string file = "ui/ui_1024_768/Test.xml";
        ui.package.write(file, R"(<Layout Name="Test" R_W="1" R_H="1"><Custom Name="Picker" W="400" H="60" File=")" +
                                   layout + "\"/></Layout>");
        cell = ui.showFile(file).Get<T>("Picker");
    }
    std::function<void(int)> tell() {
        // The callback keeps a pointer to this Picker, so the Picker must neither move nor end
        // while the cell can still call it.
        return [this](int value) { told.push_back(value); };
    }
    void tap(const std::string& button) { ui.tap("Picker." + button); }
    // Replaces the whole text without a tap on the box, so no editing begins or ends. Tests that
    // need real typing tap the box and use insertText().
    void type(const char* text) { box().SetText(text); }
    const std::string& shown() { return box().GetText(); }
    D_EditBox& box() {
        // The layouts name their box either EditPage or EditBox. A missing or different control
        // makes the cast give null, and then the second name is taken, which has to exist.
        D_EditBox* box = dynamic_cast<D_EditBox*>(cell->GetControl("EditPage"));
        return box ? *box : *cell->template Get<D_EditBox>("EditBox");
    }
    void hold(const std::string& button, int times) {  // times: each is 0.15 s
        // The finger stays down when this returns; call ui.lift() before using the picker further.
        // Each frame is slightly longer than 0.15 s, so rounding can't leave a step just short of
        // due.
        ui.press(ui.middle(cell->GetControl(button)));
        engine::Director::instance()->frame(0);
        for (int i = 0; i < times; ++i) engine::Director::instance()->frame(0.151f);
    }

    Ui ui;
    T* cell;
    std::vector<int> told;
};

}  // namespace

TEST(NumPicker, KeepsTheValueWithinItsLimits) {
    Picker<D_NumPickerCanvas> picker("NumPickerCanvas.xml");
    // The arguments are maximum, value and minimum. Here the minimum 8 lies above the maximum 5,
    // so 5 wins; in the next call 50 is cut to 10.
    EXPECT_EQ(picker.cell->SetPicker(5, 3, 8), 5u) << "the minimum gives way to the maximum";
    EXPECT_EQ(picker.cell->SetPicker(10, 50, 0), 10u);
    EXPECT_TRUE(picker.cell->Get("CanvasSub")->IsTouchEnable());
    EXPECT_FALSE(picker.cell->Get("CanvasAdd")->IsTouchEnable());
    EXPECT_FALSE(picker.cell->Get("CanvasMax")->IsTouchEnable());
    picker.type("999");
    EXPECT_EQ(picker.cell->GetValue(), 10u);
    EXPECT_EQ(picker.shown(), "10");
    // This number doesn't fit into 32 bits, and it still has to end at the maximum instead of
    // wrapping round to some other value.
    picker.type("99999999999");
    EXPECT_EQ(picker.cell->GetValue(), 10u);
}

template <class T>
static void expectDigitsOnly(const char* layout) {
    Picker<T> picker(layout);
    picker.type("");
    picker.ui.tap(&picker.box());
    engine::TextField::insertText("1a-2");
    EXPECT_EQ(picker.shown(), "12") << layout;
}

TEST(Pickers, TakeDigitsOnly) {
    expectDigitsOnly<D_NumPickerCanvas>("NumPickerCanvas.xml");
    expectDigitsOnly<D_NumPickerSerchCanvas>("NumPickerSerchCanvas.xml");
    expectDigitsOnly<D_PagePickerCanvas>("PagePickerCanvas.xml");
}

TEST(NumPicker, StepsFromTheTypedNumber) {
    Picker<D_NumPickerCanvas> picker("NumPickerCanvas.xml");
    picker.cell->SetPicker(50, 3, 1);
    picker.cell->SetCallback(picker.tell());
    // Traced through: 7 + 1 = 8, 8 - 1 = 7, then the maximum 50. An empty box followed by a step
    // down gives the minimum 1.
    picker.type("7");
    picker.tap("CanvasAdd");
    picker.tap("CanvasSub");
    picker.tap("CanvasMax");
    picker.type("");
    picker.tap("CanvasSub");
    EXPECT_EQ(picker.told, (std::vector{8, 7, 50, 1}));
}

TEST(NumPicker, TellsATypedNumberOnceTheTypingEnds) {
    Picker<D_NumPickerCanvas> picker("NumPickerCanvas.xml");
    picker.cell->SetPicker(50, 3, 1);
    picker.cell->SetCallback(picker.tell());
    for (const char* typed : {"5", "9"}) {
        picker.ui.tap(&picker.box());
        // The digits go behind what is there: 3 becomes 35, then 35 becomes 359, which is cut to
        // 50. The tap beside the box ends the typing.
        engine::TextField::insertText(typed);
        picker.ui.tap(engine::Point(900, 600));
    }
    EXPECT_EQ(picker.told, (std::vector{35, 50}));
    EXPECT_EQ(picker.shown(), "50") << "no more than there are";
}

TEST(NumPicker, MovesFasterWhileHeld) {
    Picker<D_NumPickerCanvas> picker("NumPickerCanvas.xml");
    picker.cell->SetCallback(picker.tell());
    picker.cell->SetPicker(25, 0, 0);
    picker.hold("CanvasAdd", 5);
    // Two steps of 10, then one cut from 30 to 25. Five ticks give three reports, as nothing is
    // told once the maximum is reached.
    EXPECT_EQ(picker.told, (std::vector{10, 20, 25}));
    picker.ui.lift();
    picker.told.clear();

    picker.cell->SetPicker(1000, 600, 0);
    picker.hold("CanvasSub", 60);
    // Needs at least three reports, or the range would run past the end of told. The steps shrink
    // on the way down: 50, 50, then 20.
    const std::vector<int> start(picker.told.begin(), picker.told.begin() + 3);
    EXPECT_EQ(start, (std::vector{550, 500, 480}));
    EXPECT_EQ(picker.told.back(), 1) << "only a tap goes down to 0";
}

TEST(NumPickerSerch, TakesTheTypedPageWhenAsked) {
    Picker<D_NumPickerSerchCanvas> picker("NumPickerSerchCanvas.xml");
    EXPECT_EQ(picker.cell->SetPickerSerch(5, 3, 8), 5u);
    EXPECT_EQ(picker.cell->SetPickerSerch(20, 3, 1), 3u);
    picker.cell->SetSerchCallback(picker.tell());
    picker.type("12");
    picker.tap("CanvasAdd");
    EXPECT_EQ(picker.told, std::vector{4}) << "the typed page doesn't count yet";
    picker.type("12");
    EXPECT_EQ(picker.cell->GetSerchValue(), 12u);
    picker.tap("CanvasMin");
    picker.tap("CanvasMax");
    EXPECT_EQ(picker.told, (std::vector{4, 1, 20}));
}

TEST(PagePicker, TellsThePageAfterEveryClick) {
    Picker<D_PagePickerCanvas> picker("PagePickerCanvas.xml");
    picker.cell->SetCallback(picker.tell());
    EXPECT_EQ(picker.cell->SetPicker(20, 7, 1), 7u);
    EXPECT_EQ(picker.cell->SetPicker(20, 0, 1), 7u) << "stays on its page";
    picker.tap("ButtonSearch");
    picker.type("30");
    picker.tap("ButtonSearch");
    picker.tap("ButtonPre");
    picker.type("");
    picker.tap("ButtonPre");
    picker.tap("ButtonNext");
    // The search tells 7, then 30 cut to 20; one back is 19. From an empty box, going back gives
    // the first page, 1, and the next is 2.
    EXPECT_EQ(picker.told, (std::vector{7, 20, 19, 1, 2}));
}
