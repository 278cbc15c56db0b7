#include "Classes/Logic/Tools/Tool_Effect.h"

#include "tests/support/Ui.h"
#include "uitoolkit/D_ListBox.h"

TEST(ToolEffect, ARemovedRowsGapIsClosed) {
    Ui ui;
    ui.show(R"(<ListBox Name="List" W="200" H="400" X="0" Y="0"><Template Name="Cell" W="200" H="100"/></ListBox>)");
    auto& list = ui.get<D_ListBox>("List");
    for (int i = 0; i < 4; ++i) list.Append();
    ui.frames();
    const float third = list.Data(2)->getPositionY(), fourth = list.Data(3)->getPositionY();
    struct Counter : engine::Ref {
        void count() { ++ends; }
        int ends = 0;
    } counter;
    Tool_listAction(&list, 1, 0.1f, {&counter, &Counter::count});
    ui.frames(15);
    EXPECT_EQ(list.Data(2)->getPositionY(), third + 100);
    EXPECT_EQ(list.Data(3)->getPositionY(), fourth + 100);
    EXPECT_EQ(counter.ends, 1);
    Tool_listAction(&list, 3, 0.1f, {&counter, &Counter::count});
    EXPECT_EQ(counter.ends, 2);  // no row has to move, so the end is told at once
    for (int hidden : {2, 3}) {  // whoever waits for the end isn't left waiting by rows out of sight
        list.Data(hidden)->setVisible(false);
        Tool_listAction(&list, 1, 0.1f, {&counter, &Counter::count});
        ui.frames(15);
        EXPECT_EQ(counter.ends, hidden + 1);
    }
}
