#!/usr/bin/env python3
"""Puts sources into groups that are compiled as one, since most of the time goes into the headers that all of them read.

groups.py FOLDER...: reads the sources' paths from FOLDER/sources, writes the groups there, and lists in FOLDER/units
what is to be compiled. A file's group follows from its folder and name, so that a new file moves no others. Only where a
name that a file keeps for itself would meet another one, the later file goes to another group.
"""
import hashlib
import os
import pickle
import re
import sys

SIZE = 8  # files in a group, about. Larger groups save little, and a change to one file compiles its whole group
# Declarations outside of all braces. A line that ends in a comma goes on in the next one.
TOP = re.compile(r"(?<!template <>\n)^(?!using namespace|extern|template |static_assert|requires|namespace)"
                 r"[A-Za-z\[}].*(?:(?<=,)\n .*)*", re.M)
FORWARD = re.compile(r"(?:struct|class|union|enum|enum class) \w+(?: : \w+)?;")
MACRO = re.compile(r"([A-Z_]+\([^)]*)")  # such as a test, whose name is the macro's arguments
TYPE = re.compile(r"(?:struct|class|union|using|enum class|enum) (?:WIRE )?(\w+)(?!::)\b")
INNER = re.compile(r"//.*|<[^<>]*>|\([^()]*\)|\{[^{}]*\}|\[[^][]*\]")
LAST_WORD = re.compile(r"(::)?\b(\w+)(?: const| noexcept)*[ ;(]*$")
ENUM = re.compile(r"^enum (?:\w+ )?(?:: \w+ )?\{(.*?)\}", re.M | re.S)
CALL = re.compile(r"(?<![\w.>:])(\w+)\(")
LISTED = re.compile(r"^    (s_\w+)\(", re.M)  # a variable on a line of its own, in a list of several
IMPORT = re.compile(r"^using [\w:]*::(\w+);", re.M)
INCLUDE = re.compile(r'^#include ["<](.*)[">]', re.M)
CONDITIONAL = re.compile(r"^#if.*?^#endif", re.M | re.S)  # what another system includes
DEFINE = re.compile(r"^#define (\w+)", re.M)


def declared(text):
    """The names that a file declares outside of functions and classes."""
    names = set()
    for line in TOP.findall(text):
        if FORWARD.match(line):
            continue
        if found := MACRO.match(line) or TYPE.match(line):
            names.add(found[1])
            continue
        while (shorter := INNER.sub("", line)) != line:
            line = shorter
        for part in re.split("[{(]", line)[0].split(","):
            if (found := LAST_WORD.search(part.split("=")[0])) and not found[1]:
                names.add(found[2])
    for constants in ENUM.findall(text):
        names.update(re.findall(r"(?:^|,)\s*(\w+)", re.sub("//.*", "", constants)))
    return names - {"enum", "struct", "u8"}  # found in place of the names of unnamed types


class File:
    def __init__(self, path):
        self.path = path
        self.changed = os.stat(path).st_mtime_ns
        with open(path) as file:
            text = file.read()
        names = declared(text)
        self.variables = {name for name in names if name.startswith("s_")} | set(LISTED.findall(text))
        self.names = names - self.variables
        self.calls = set(CALL.findall(text)) | set(IMPORT.findall(text))
        self.namespaces = set(re.findall(r"^namespace (\w+)", text, re.M))
        self.macros = DEFINE.findall(text)
        self.includes = INCLUDE.findall(CONDITIONAL.sub("", text))
        self.opens = "\nusing " in text
        # A macro defined before an include changes that header, so such a file is compiled alone.
        self.is_alone = bool(self.macros) and text.find("#define") < text.rfind("\n#include")
        self.headers = None  # all headers that the file includes, also through others
        self.strange = None  # headers that the file doesn't include, but that declare one of its own names

    def suits(self, other):
        # A file's own function could take calls that another file makes to a header's function of the same name.
        return (self.names.isdisjoint(other.names)
                and self.names.isdisjoint(other.calls) and other.names.isdisjoint(self.calls)
                and self.strange.isdisjoint(other.headers) and other.strange.isdisjoint(self.headers))


class Files:
    """All files that were read, stored for the next run."""
    def __init__(self, kept):
        self.kept = kept
        self.known = {}
        if os.path.exists(kept) and os.stat(kept).st_mtime > os.stat(__file__).st_mtime:
            with open(kept, "rb") as file:
                self.known = pickle.load(file)
        self.current = {}

    def get(self, path):
        if path not in self.current:
            file = self.known.get(path)
            if not file or file.changed != os.stat(path).st_mtime_ns:
                file = self.known[path] = File(path)
            self.current[path] = file
        return self.current[path]

    def headers_of(self, file):
        if file.headers is None:
            file.headers = set()
            for path in file.includes:
                if os.path.isfile(path):
                    file.headers |= {path} | self.headers_of(self.get(path))
        return file.headers

    def keep(self):
        for file in self.known.values():
            file.headers = file.strange = None  # these depend on other files, too
        with open(f"{self.kept}.new", "wb") as file:
            pickle.dump(self.known, file)
        os.replace(f"{self.kept}.new", self.kept)  # in one step: a half-written file would stop all later builds


def groups_of(folder, sources):
    count = 1  # doubles as the folder grows: then each group is split in two
    while count * SIZE * 3 // 2 <= len(sources):
        count *= 2
    groups = {}
    for source in sources:
        number = int(hashlib.md5(os.path.basename(source.path).encode()).hexdigest()[:8], 16) % count
        tries = [(number + i) % count for i in range(count)] + list(range(count, count + len(sources)))
        number = next(n for n in tries if all(source.suits(other) for other in groups.get(n, [])))
        groups.setdefault(number, []).append(source)
    return {f"{folder.replace('/', '_')}_{number}.cpp": group for number, group in groups.items()}


def text_of(group):
    group = sorted(group, key=lambda source: source.opens)  # "using" also holds for later files, so these come last
    # Headers come first, so that they don't see the sources' names.
    lines = [f"#include <{path}>" for path in dict.fromkeys(path for source in group for path in source.includes)]
    for source in group:
        shared = sorted(name for name in source.variables if sum(name in other.variables for other in group) > 1)
        stem = re.sub(r"\W", "_", os.path.basename(source.path)[:-len(".cpp")])
        lines += [f"#define {name} {name}_{stem}" for name in shared]
        lines.append(f'#include "{source.path}"')
        lines += [f"#undef {name}" for name in shared + source.macros]
    return "\n".join(lines) + "\n"


def write(path, text):
    """Leaves a file with the same text untouched, so that it isn't compiled again."""
    if not os.path.exists(path) or open(path).read() != text:
        with open(path, "w") as file:
            file.write(text)


def find_strange(sources, files):
    declaring = {}
    for path in set().union(*map(files.headers_of, sources)):
        for name in files.get(path).names | files.get(path).namespaces:
            declaring.setdefault(name, set()).add(path)
    for source in sources:
        source.strange = set().union(*(declaring.get(name, ()) for name in source.names)) - source.headers


def folders_of(sources):
    folders = {}
    for source in sources:
        folders.setdefault(os.path.dirname(source.path), []).append(source)
    for folder in sorted(folders, key=lambda path: -path.count("/")):  # small folders join the folder around them
        outer = os.path.dirname(folder)
        if len(folders[folder]) < SIZE // 2 and "/" in outer:
            folders.setdefault(outer, []).extend(folders.pop(folder))
    return folders


def group(target, files):
    with open(f"{target}/sources") as file:
        sources = [files.get(os.path.relpath(path)) for path in sorted(file.read().split("\n")) if os.path.exists(path)]
    find_strange(sources, files)
    units = [source.path for source in sources if source.is_alone]
    texts = {}
    for folder, members in folders_of(source for source in sources if not source.is_alone).items():
        for name, together in groups_of(folder, members).items():
            if len(together) == 1:
                units.append(together[0].path)
            else:
                texts[name] = text_of(together)
    for name in os.listdir(target):
        if name.endswith(".cpp") and name not in texts:
            os.remove(f"{target}/{name}")
    for name, text in texts.items():
        write(f"{target}/{name}", text)
    units = sorted(units) + [f"{target}/{name}" for name in sorted(texts)]
    write(f"{target}/units", "\n".join(map(os.path.abspath, units)) + "\n")


known = Files(os.path.join(os.path.dirname(sys.argv[1].rstrip("/")), "files"))
for target in sys.argv[1:]:
    group(target, known)
known.keep()
