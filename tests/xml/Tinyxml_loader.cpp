/*
 * Checks how XML documents are found and decoded: in packed archives with an index, in enciphered
 * files, in a downloaded copy that goes before the game's own, and in a folder for developers. The
 * helpers build archives byte by byte, so the tests can also write indexes that point outside the
 * data or are cut short. Results are mostly compared by the name of the root element, which tells
 * which copy was loaded.
 */
#include "xml/Tinyxml_loader.h"

#include "Classes/Logic/Tools/Mivak.h"
#include "engine/Files.h"
#include "tests/support/Package.h"
#include "xml/ByteReader.h"

namespace {

// Builds one entry of an index: a byte with the name's length, the name, offset and size with four
// bytes each, and a closing byte. The single byte limits names to 255 characters.
std::string entry(const std::string& name, i32 offset, i32 size) {
    return char(name.size()) + name + std::string(AsBytes(offset)) + std::string(AsBytes(size)) + '\0';
}

// The length in front counts the index alone, without its own four bytes.
std::string withLength(const std::string& index) { return std::string(AsBytes(i32(index.size()))) + index; }

// Gives "none" both for a missing document and for one without a root, so a test that needs the
// difference has to check the pointer first.
std::string rootOf(const Tinyxml_loader::Document& document) {
    return document && document->RootElement() ? document->RootElement()->Name() : "none";
}

}  // namespace

TEST(XmlFiles, ArchivesGiveWhatTheirIndexNamesAndNoMore) {
    Package package;
    // The first archive holds 8 bytes of data, counted from the end of the index, and offsets from
    // 1,024,000 on lead into the second, which holds 4. So 6 + 4 = 10 and 3 + 4 = 7 both reach
    // past their ends.
    const std::string index = entry("xml/a.xml", 0, 4) + entry("xml/a.xml", 4, 4) + entry("xml/b.xml", 1'024'000, 4) +
                              entry("past the end", 6, 4) + entry("before it", -4, 4) +
                              entry("less than nothing", 4, -1) + entry("past the second", 1'024'003, 4);
    package.write("xml/sb.data", withLength(index) + "<a/><c/>");
    package.write("xml/sb2.data", "<b/>");
    // The later of two entries with this name counts.
    EXPECT_EQ(rootOf(Tinyxml_loader::LoadTiXmlCodumentFromData("xml/a.xml")), "c");
    EXPECT_EQ(rootOf(Tinyxml_loader::LoadTiXmlCodumentFromData("xml/b.xml")), "b");
    for (const char* name : {"past the end", "before it", "less than nothing", "past the second", "unknown"})
        EXPECT_FALSE(Tinyxml_loader::LoadDataFromSBData(name)) << name;

    package.write("xml/sb.data", withLength(index).substr(0, 20));
    // The index is kept after the first load, so without this the shortened file wouldn't be read.
    // Its 20 bytes are 4 for the length and 16 of the index, less than the 19 of the first entry.
    Tinyxml_loader::ReleaseSBData();
    EXPECT_FALSE(Tinyxml_loader::LoadDataFromSBData("xml/b.xml"));

    package.write("xml/AA/act/a.xml", "<unpacked/>");
    // What the archive can't give is looked for as a single file, with "AA" put in behind "xml/".
    EXPECT_EQ(rootOf(Tinyxml_loader::LoadTiXmlCodumentFromData("xml/act/a.xml")), "unpacked");
}

TEST(XmlFiles, EncipheredFilesAreReadWithTheirKey) {
    Package package;
    std::string name = "kq_data/a.xml", text = "<secret/>";
    // Exclusive or with the same byte twice gives the text back: '<' (0x3c) becomes 0x66 and then
    // 0x3c again. The index hides the name in the same way and ends with that byte.
    for (char& c : text) c ^= 0x5a;
    std::string hidden = name;
    for (char& c : hidden) c ^= 0x5a;
    package.write("kq_data/sb.data", withLength(char(name.size()) + hidden + '\x5a'));
    package.write(name, text);
    package.write("kq_data/plain.xml", "<plain/>");
    EXPECT_EQ(rootOf(Tinyxml_loader::LoadTiXmlCodumentWithEncrypt(name)), "secret");
    // This file isn't in the index, so it is read as it stands.
    EXPECT_EQ(rootOf(Tinyxml_loader::LoadTiXmlCodumentWithEncrypt("kq_data/plain.xml")), "plain");

    std::string data = "12345678tail";
    Mivak::Instance()->Encipher(data.data(), data.size());
    EXPECT_NE(data, "12345678tail");
    // Despite its name, this takes back what Encipher did, in place and without changing the
    // length.
    Tinyxml_loader::EncryptXML(data.data(), data.size());
    EXPECT_EQ(data, "12345678tail");
}

TEST(XmlFiles, TheGamesOwnFileStandsInForABrokenDownload) {
    constexpr const char* Name = "ui/a.xml";
    Package package;
    package.write(Name, "<own/>");
    package.writable.write(std::string("newer/") + Name, "<downloaded>");
    engine::Files* files = engine::Files::instance();
    const std::string newer = files->getWritablePath() + "newer";
    files->addSearchPath(newer);
    // The download is found first, but its element is never closed, so the package's copy is used.
    // Once the download is whole, it wins.
    EXPECT_EQ(rootOf(Tinyxml_loader::LoadTiXmlCodument(Name)), "own");
    package.writable.write(std::string("newer/") + Name, "<downloaded/>");
    EXPECT_EQ(rootOf(Tinyxml_loader::LoadTiXmlCodument(Name)), "downloaded");
    // Files is shared by the whole program, so a path left behind would also be searched in later
    // tests.
    files->removeSearchPath(newer);
}

TEST(XmlFiles, MissingAndBrokenFilesDiffer) {
    Package package;
    package.write("kq_data/a.xml", "<a><b></a>");
    package.writable.write("tmp/a.xml", "<developers/>");
    // No other copy can stand in here, so a broken file gives a document without a root, while a
    // missing one gives none at all.
    const auto broken = Tinyxml_loader::LoadTiXmlCodument("kq_data/a.xml");
    ASSERT_TRUE(broken);
    EXPECT_EQ(rootOf(broken), "none");
    EXPECT_FALSE(Tinyxml_loader::LoadTiXmlCodument("kq_data/b.xml", false));
    EXPECT_FALSE(engine::Files::instance()->isNotifying());
    EXPECT_EQ(rootOf(Tinyxml_loader::LoadTiXmlCodumentOnTmp("kq_data/a.xml")), "developers");
    EXPECT_EQ(Tinyxml_loader::GetFrameControl("Layer"), FrameControl_Layer);
    // Upper and lower case count, and a name that isn't known falls back to a canvas.
    EXPECT_EQ(Tinyxml_loader::GetFrameControl("layer"), FrameControl_Canvas);
}
