/*
 * Turns the names of books, pages and sounds into names without the accents listed in a table. The
 * public functions share one replacement loop and differ in how much of a letter's code they keep:
 * the plain letter alone, or the letter and a mark that stands for its accent.
 */
#include "DTO/util/FilePath.h"

#include "utility/CharEncode.h"
#include "utility/StringUtil.h"

#include <algorithm>

namespace pagemoor {
namespace {

struct Accent {
    std::string_view letter, code;
};

// Characters that are not in this table are not replaced.
constexpr Accent accents[] = {
    {"À", "A/"}, {"Á", "A*"}, {"Â", "A+"}, {"Ã", "A@"}, {"Ä", "A!"}, {"Å", "A%"}, {"Ç", "C#"},
    {"È", "E@"}, {"É", "E*"}, {"Ê", "E+"}, {"Ë", "E!"}, {"Ì", "I/"}, {"Í", "I*"}, {"Î", "I+"},
    {"Ï", "I!"}, {"Õ", "O@"}, {"Ò", "O/"}, {"Ó", "O*"}, {"Ô", "O+"}, {"Ñ", "N@"}, {"Ú", "U*"},
    {"à", "a/"}, {"á", "a*"}, {"â", "a+"}, {"ã", "a@"}, {"ä", "a!"}, {"å", "a%"}, {"ç", "c#"},
    {"è", "e/"}, {"é", "e*"}, {"ê", "e+"}, {"ë", "e!"}, {"ì", "i/"}, {"í", "i*"}, {"î", "i+"},
    {"ï", "i!"}, {"õ", "o@"}, {"ò", "o/"}, {"ó", "o*"}, {"ô", "o+"}, {"ñ", "n@"}, {"ú", "u*"},
};

// With a `codeLength` of 2, "é" becomes "e*" and stays distinct from "e". With 1 it becomes "e",
// so "Página" and "Pagina" give the same result.
std::string replaceAccents(std::string_view text, std::size_t codeLength) {
    // The table holds composed letters, so a letter followed by a separate accent character must
    // be joined first to be found.
    const std::string composed = kiv::util::CharEncode::composeAccents(text);
    std::string_view name = composed;
    std::string result;
    while (!name.empty()) {
        auto accent = std::find_if(std::begin(accents), std::end(accents),
                                   [&](auto& a) { return name.starts_with(a.letter); });
        if (accent == std::end(accents)) {
            // This copies one byte, so a longer UTF-8 character that is not in the table passes
            // through in several rounds, unchanged.
            result += name.front();
            name.remove_prefix(1);
        } else {
            result += accent->code.substr(0, codeLength);
            name.remove_prefix(accent->letter.size());
        }
    }
    return result;
}

} // namespace

std::string FilePath::getMappedASCIIFileName(std::string_view name) { return replaceAccents(name, 2); }
std::string FilePath::getASCIIFileNameForPage(std::string_view name) { return replaceAccents(name, 1); }

std::string FilePath::getBookName(std::string_view file) {
    return getASCIIFileNameForPage(kiv::util::StringUtil::Replace(file, ".plist", ""));
}

} // namespace pagemoor
