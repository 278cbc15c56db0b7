#pragma once
#include "Classes/DBC/StaticDB_Language.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Folders.h"
#include "engine/Files.h"
#include "tests/support/Ui.h"
#include "uitoolkit/D_Label.h"

// One shared cell of the sample content in a window without a display:
//   CellUi<D_ItemNewCanvas> ui("ItemNewCanvas.xml");
//   ui->SetItem(1, 25);
//   EXPECT_EQ(ui.text("LabelNum"), "25");
template <class Cell>
class CellUi : public Ui {
  public:
    explicit CellUi(const std::string& layout, const std::string& attributes = "", int width = 100, int height = 100) {
        engine::Files::instance()->addSearchPath(BUILD_DIR "/content/ui/ui_1024_768/");
        engine::Files::instance()->addSearchPath(BUILD_DIR "/content/");
        g_Lang = 2;
        StaticDB::_initLang();
        show(FormatText(R"(<Custom Name="Cell" X="100" Y="100" W="%d" H="%d" File="%s" %s/>)",
                        {width, height, layout, attributes}));
        logged();
    }
    Cell& cell() { return get<Cell>("Cell"); }
    Cell* operator->() { return &cell(); }
    D_Control* part(std::string_view path) { return cell().GetControl(path); }

    // The text of a label; "" while the label is hidden.
    std::string text(std::string_view path) {
        auto* label = dynamic_cast<D_Label*>(part(path));
        return label && label->IsVisibleEx() ? label->GetText() : "";
    }
};
