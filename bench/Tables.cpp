// All tables, enlarged to the size of a long-running game's, compared with parsing their files alone; and a getter's
// time.
#include <tinyxml2.h>

#include <filesystem>

#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/Table.h"
#include "Folders.h"
#include "bench/Measure.h"
#include "engine/Files.h"

namespace fs = std::filesystem;

namespace {

// Counts the original rows too, so grow adds 99 copies of each.
constexpr int Copies = 100;

// Copies the file with its rows repeated under new ids.
void grow(const fs::path& from, const fs::path& to) {
    tinyxml2::XMLDocument file;
    if (file.LoadFile(from.c_str()) != tinyxml2::XML_SUCCESS) return;
    tinyxml2::XMLElement* root = file.RootElement();
    std::vector<tinyxml2::XMLElement*> rows;
    // The rows are collected before any are added. The copies go to the end of the same root, so a
    // walk along the siblings while adding would keep meeting new ones.
    for (auto* row = root->FirstChildElement(); row; row = row->NextSiblingElement()) rows.push_back(row);
    for (int copy = 1; copy < Copies; ++copy)
        for (tinyxml2::XMLElement* row : rows) {
            auto* twin = root->InsertEndChild(row->DeepClone(&file))->ToElement();
            const tinyxml2::XMLAttribute* id = twin->FirstAttribute();
            // Row 7 becomes 307 in the first copy and 607 in the second. Ids stay distinct as long
            // as those in the file span no more than 300. A first attribute that is 0 or no number
            // is left as it is.
            if (id && id->IntValue()) twin->SetAttribute(id->Name(), id->IntValue() + copy * 300);
        }
    file.SaveFile(to.c_str(), true);
}

const std::vector<std::string>& tables() {
    // The enlarged files are written once, on the first call, and all benches share them.
    static const std::vector<std::string> names = [] {
        char folder[] = "/tmp/bench.XXXXXX";
        // mkdtemp writes the final name over the X's, hence an array and not a literal.
        const fs::path package = mkdtemp(folder);
        engine::Files::instance()->setPackage(package);
        engine::Files::instance()->setWritable(package);
        fs::create_directory(package / "kq_data");
        std::vector<std::string> names;
        for (const auto& file : fs::directory_iterator(BUILD_DIR "/content/kq_data")) {
            const std::string name = "kq_data/" + file.path().filename().string();
            if (!DataFile::find(name)) continue;
            grow(file.path(), package / name);
            names.push_back(name);
        }
        return names;
    }();
    return names;
}

double s_parseSeconds = 1;

void parseTables(benchmark::State& state) {
    // Called for its effect: the files get written here, outside the timed part.
    tables();
    double total = 0;
    for (auto _ : state)
        total += seconds([] {
            for (const std::string& name : tables())
                tinyxml2::XMLDocument().LoadFile(engine::Files::instance()->fullPath(name).c_str());
        });
    // The mean for one pass over all files, which loadTables divides by. It must therefore run
    // after this bench.
    s_parseSeconds = total / state.iterations();
}

// Runs once: a table that is read again finds its old records.
void loadTables(benchmark::State& state) {
    for (auto _ : state) {
        const double once = seconds([] {
            for (const std::string& name : tables()) (*DataFile::find(name))();
        });
        state.counters["times the parser"] = once / s_parseSeconds;
    }
}

void getHero(benchmark::State& state) {
    const size_t before = g_allocations;
    u16 id = 0;
    // Asks for ids 0 to 999 in turn, so ids without a hero may be among them.
    for (auto _ : state) benchmark::DoNotOptimize(StaticDB::GetHeroInfo(++id % 1000));
    // The total over all iterations, not a figure per call.
    state.counters["allocations"] = double(g_allocations - before);
}

BENCHMARK(parseTables);
BENCHMARK(loadTables)->Iterations(1);
BENCHMARK(getHero);

}  // namespace
