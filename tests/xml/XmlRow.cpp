/*
 * Checks how records fill themselves from XML. The initializers of their members ask xml for
 * attributes, and Read makes a record while xml stands for the wanted element.
 */
#include "xml/XmlRow.h"

#include "xml/Tinyxml_loader.h"

namespace {

struct Prize {
    u16 kind, id;
    i32 amount;
    bool operator==(const Prize&) const = default;
};

struct Level {
    i32 number = xml.position();
    // Reads the parent's attribute afresh and gets the full 257, although Group keeps only 257 -
    // 256 = 1 in its u8.
    i32 group = xml.parent()("Id");
    i32 Power = xml("Power", -1);
};

struct Group {
    u8 Id = xml("Id");
    std::string Name = xml("Name");
    float Speed = xml("Speed", 1);
    std::array<i16, 3> Place = xml("Place");
    std::array<char, 4> Icon = xml("Icon");
    std::vector<Level> levels = kids();
};

// The return type selects the conversion, so each entry's numbers fill a Prize in the order of its
// fields.
std::vector<Prize> prizes(XmlEntries entries) { return entries; }

}  // namespace

TEST(XmlRow, FillsARecordFromItsElementAndTheElementsInside) {
    const std::string text =
        R"(<All><G Speed=" +2.5x" Id="257" Place="5,-6" Icon="abcdef" Name="a &amp; b"><L Power="9"/><L/></G></All>)";
    const auto document = Tinyxml_loader::LoadTiXmlCodumentOnData(text.data(), text.size());
    const Group group = Read<Group>(XmlRow(*document).begin());
    EXPECT_EQ(group.Id, 1);  // only the low bits count
    EXPECT_EQ(group.Name, "a & b");
    EXPECT_EQ(group.Speed, 2.5f);
    EXPECT_EQ(group.Place, (std::array<i16, 3>{5, -6, 0}));
    // Four characters have room for three letters and the closing zero.
    EXPECT_STREQ(group.Icon.data(), "abc");
    ASSERT_EQ(group.levels.size(), 2u);
    EXPECT_EQ(group.levels[0].Power, 9);
    EXPECT_EQ(group.levels[1].Power, -1);
    EXPECT_EQ(group.levels[1].number, 2);
    EXPECT_EQ(group.levels[1].group, 257);

    // Made without Read, a record gets its defaults and no children.
    const Group elsewhere;
    EXPECT_EQ(elsewhere.Speed, 1);
    EXPECT_TRUE(elsewhere.levels.empty());
}

TEST(XmlRow, TakesEntriesOfTheWantedLength) {
    // Five entries with 3, 2, 0, 4 and 3 pieces; the last ends in an empty piece, which counts. So
    // of(3) takes the first and the last, and from(2) leaves out only the empty one.
    const XmlValue value{"1,2,3;4,5;;6,7,8,9;1,1,"};
    EXPECT_EQ(prizes(value.of(3)), (std::vector<Prize>{{1, 2, 3}, {1, 1, 0}}));
    EXPECT_EQ(prizes(value.from(2)), (std::vector<Prize>{{1, 2, 3}, {4, 5, 0}, {6, 7, 8}, {1, 1, 0}}));
    EXPECT_EQ(prizes(value.all()).size(), 5u);
    // Ends at the empty entry, so what follows it is not taken.
    EXPECT_EQ(prizes(value.pairs()), (std::vector<Prize>{{1, 2, 3}, {4, 5, 0}}));
    EXPECT_EQ(prizes(XmlValue{"1,2,3;"}.all()), (std::vector<Prize>{{1, 2, 3}, {}}));
    EXPECT_EQ(prizes(XmlValue{nullptr}.all()), std::vector<Prize>{});
    EXPECT_EQ(std::vector<i32>(XmlValue{"3,,5,"}), (std::vector<i32>{3, 0, 5}));
    EXPECT_EQ(XmlValue{"3,,5,"}.pieces(), (std::vector<i32>{3, 0, 5, 0}));
    // Bit i is set if the i-th choice is in the text: 2 is at place 1 and 8 at place 3, which
    // makes 2 + 8 = 10. The 9 isn't among the choices and sets nothing.
    EXPECT_EQ(XmlValue{"8,2,9"}.bits({1, 2, 3, 8}), 0b1010u);
}
