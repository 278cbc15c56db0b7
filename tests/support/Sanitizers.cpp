#include "tests/support/Sanitizers.h"

#include <dlfcn.h>
#include <fcntl.h>
#include <gtest/gtest.h>
#include <link.h>
#include <sys/mman.h>
#include <sys/stat.h>
#include <unistd.h>

#include <cstring>
#include <map>
#include <span>
#include <vector>

// The address sanitizer misreads thread-local memory of libraries that are opened late, such as graphics drivers: its
// leak check then crashes by chance.
extern "C" const char* __asan_default_options() { return "intercept_tls_get_addr=0"; }

// Java gives its memory back only with the process.
extern "C" const char* __lsan_default_suppressions() { return "leak:libjvm.so\n"; }

// Only an overflow lets the test go on.
extern "C" void __ubsan_on_report() {
    if (!sanitizers::allowOverflow) ADD_FAILURE() << "undefined behaviour";
}

// ---- what the leak check reads

namespace {

using Segments = std::vector<ElfW(Phdr)>;
using Told = int (*)(dl_phdr_info* module, size_t size, void* data);

std::map<ElfW(Addr), Segments>* s_segments;  // of the modules that hold notes

class File {
  public:
    explicit File(const char* path) {
        const int file = open(path, O_RDONLY | O_CLOEXEC);
        struct stat about {};
        if (file < 0 || fstat(file, &about)) return;
        m_size = about.st_size;
        m_bytes = static_cast<char*>(mmap(nullptr, m_size, PROT_READ, MAP_PRIVATE, file, 0));
        close(file);
    }
    ~File() {
        if (m_size) munmap(m_bytes, m_size);
    }
    File(const File&) = delete;
    File& operator=(const File&) = delete;

    template <class T>
    std::span<const T> at(size_t offset, size_t count) const {
        return {reinterpret_cast<const T*>(m_bytes + offset), m_size ? count : 0};
    }

  private:
    char* m_bytes = nullptr;
    size_t m_size = 0;
};

// Notes have no names, variables have.
Segments variables(const File& file, const ElfW(Shdr) & data, std::span<const ElfW(Shdr)> sections) {
    Segments found;
    for (const ElfW(Shdr) & section : sections) {
        if (section.sh_type != SHT_SYMTAB) continue;
        for (const ElfW(Sym) & symbol : file.at<ElfW(Sym)>(section.sh_offset, section.sh_size / sizeof(ElfW(Sym)))) {
            if (ELF64_ST_TYPE(symbol.st_info) != STT_OBJECT || &sections[0] + symbol.st_shndx != &data) continue;
            ElfW(Phdr) variable{};
            variable.p_type = PT_LOAD;
            variable.p_flags = PF_R | PF_W;
            variable.p_vaddr = symbol.st_value;
            variable.p_memsz = symbol.st_size;
            found.push_back(variable);
        }
    }
    return found;
}

int leaveNotesOut(dl_phdr_info* module, size_t, void*) {
    constexpr size_t Much = 1 << 20;
    if (strstr(module->dlpi_name, "san.so")) {  // what a sanitizer itself remembers holds nothing
        Segments segments(module->dlpi_phdr, module->dlpi_phdr + module->dlpi_phnum);
        std::erase_if(segments,
                      [](const ElfW(Phdr) & segment) { return segment.p_type == PT_LOAD && segment.p_flags & PF_W; });
        (*s_segments)[module->dlpi_addr] = segments;
        return 0;
    }
    const File file(*module->dlpi_name ? module->dlpi_name : "/proc/self/exe");
    for (const ElfW(Ehdr) & head : file.at<ElfW(Ehdr)>(0, 1)) {
        const auto sections = file.at<ElfW(Shdr)>(head.e_shoff, head.e_shnum);
        for (const ElfW(Shdr) & data : sections) {
            if (data.sh_type != SHT_PROGBITS || !(data.sh_flags & SHF_WRITE) || data.sh_size < Much) continue;
            Segments segments = variables(file, data, sections);
            if (segments.empty()) continue;  // it was stripped of names
            for (ElfW(Phdr) segment : std::span(module->dlpi_phdr, module->dlpi_phnum)) {
                const ElfW(Addr) end = segment.p_vaddr + segment.p_memsz, dataEnd = data.sh_addr + data.sh_size;
                if (segment.p_type == PT_LOAD && segment.p_vaddr <= data.sh_addr && dataEnd <= end) {
                    segment.p_memsz = data.sh_addr - segment.p_vaddr;
                    segments.push_back(segment);
                    segment.p_vaddr = dataEnd;
                    segment.p_memsz = end - dataEnd;
                }
                segments.push_back(segment);
            }
            (*s_segments)[module->dlpi_addr] = segments;
        }
    }
    return 0;
}

}  // namespace

void quickenLeakChecks() {
    s_segments = new std::map<ElfW(Addr), Segments>;
    dl_iterate_phdr(leaveNotesOut, nullptr);
}

struct Listener {
    Told tell;
    void* data;
};

static int tellVariables(dl_phdr_info* module, size_t size, void* data) {
    const auto* listener = static_cast<Listener*>(data);
    dl_phdr_info shown = *module;
    if (const auto found = s_segments->find(module->dlpi_addr); found != s_segments->end()) {
        shown.dlpi_phdr = found->second.data();
        shown.dlpi_phnum = ElfW(Half)(found->second.size());
    }
    return listener->tell(&shown, size, listener->data);
}

// In place of the system's: the leak check asks it where variables are. It is called before the sanitizers are ready.
extern "C" __attribute__((no_sanitize("address", "undefined"))) int dl_iterate_phdr(Told tell, void* data) {
    static int (*real)(Told, void*);
    if (!real) real = reinterpret_cast<int (*)(Told, void*)>(dlsym(RTLD_NEXT, "dl_iterate_phdr"));
    if (!s_segments) return real(tell, data);
    Listener listener{tell, data};
    return real(tellVariables, &listener);
}
