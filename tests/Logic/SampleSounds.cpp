/*
 * Checks the sample's sounds in two steps: the list of sounds must name files that exist, and the
 * tables of the game must name sounds from that list. The ids gathered in the first step are what
 * the second one compares with, so the order matters.
 */
#include "Classes/Logic/Tools/Tool_Text.h"
#include "Folders.h"
#include "engine/Files.h"
#include "xml/Tinyxml_loader.h"
#include "xml/XmlRow.h"

TEST(SampleSounds, AreThereForAllThatTheTablesName) {
    engine::Files::instance()->setPackage(BUILD_DIR "/content/");
    // Tables put 0 where nothing is to be heard, so it counts as known.
    std::set<int> sounds{0};  // silence
    const auto list = Tinyxml_loader::LoadTiXmlCodument("sound/sound.xml");
    ASSERT_TRUE(list);
    for (XmlRow group : XmlRow(*list))
        for (XmlRow sound : group) {
            sounds.insert(int(sound("ID")));
            // One sound may have several files, separated by semicolons, and each has to exist.
            for (const std::string& file : SplitStdStringChar(std::string(sound("Path")), ';'))
                EXPECT_TRUE(engine::Files::instance()->exists(file)) << file;
        }
    const struct {
        const char* table;
        std::vector<const char*> columns;
    } tables[] = {{"xml/act/ActionSound.xml", {"after_act", "act_result", "dead"}},
                  {"kq_data/Building.xml", {"Choose_Sound", "Attack_Sound", "Hit_Sound", "Death_Sound"}},
                  {"kq_data/ConsortiaHomes.xml", {"Choose_Sound", "Attack_Sound", "Hit_Sound", "Death_Sound"}},
                  {"kq_data/Soldier.xml", {"Birth_Sound", "Attack_Sound", "Hit_Sound", "Death_Sound"}},
                  {"kq_data/Hero.xml", {"Attack_Sound"}},
                  {"kq_data/Magic.xml", {"SoundID"}}};
    for (const auto& [table, columns] : tables) {
        const auto document = Tinyxml_loader::LoadTiXmlCodumentFromData(table);
        ASSERT_TRUE(document) << table;
        for (const char* column : columns) {
            int named = 0;
            for (XmlRow row : XmlRow(*document)) {
                named += int(row(column)) > 0;
                EXPECT_TRUE(sounds.contains(int(row(column)))) << table << ' ' << column << ' ' << int(row(column));
            }
            // A column that reads as 0 in each row would pass as silence, so at least one row has
            // to name a sound.
            EXPECT_GT(named, 0) << table << ' ' << column;
        }
    }
}
