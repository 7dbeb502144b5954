#include "DTO/text/DTOTextDictionary.h"

#include "DTO/text/DTOTextDictionaryLang.h"
#include "DTO/util/PMLanguage.h"

#include <algorithm>

namespace pagemoor {

Ptr<DTOTextDictionaryLang> DTOTextDictionary::getLanguage(const std::string& code) {
    for (const auto& table : getDic())
        if (PMLanguage::containsLanguage(table->getLanguage(), code)) return table;
    // Store the new table for later calls, but do not mark the book as changed.
    auto table = kiv::util::make<DTOTextDictionaryLang>();
    table->setLanguage(code);
    fieldDic.push_back(table);
    return table;
}

namespace {

/// The name of a message, and its key in book files. The table below contains only messages whose name and
/// key are different.
struct MessageKey {
    std::string_view name, key;
};
constexpr MessageKey differingKeys[] = {
    {"BOOKSHELF_ERROR_01", "BOOKSHELF_ERROR_0.1"},
    {"BOOKSHELF_ERROR_02", "BOOKSHELF_ERROR_0.2"},
    {"BOOKSHELF_ERROR_11", "BOOKSHELF_ERROR_1.1"},
    {"BOOKSHELF_ERROR_12", "BOOKSHELF_ERROR_1.2"},
    {"BOOKSHELF_ERROR_13", "BOOKSHELF_ERROR_1.3"},
    {"BOOKSHELF_ERROR_14", "BOOKSHELF_ERROR_1.4"},
    {"BOOKSHELF_ERROR_15", "BOOKSHELF_ERROR_1.5"},
    {"BOOKSHELF_ERROR_16", "BOOKSHELF_ERROR_1.6"},
    {"BOOKSHELF_ERROR_17", "BOOKSHELF_ERROR_1.7"},
    {"NO", "No"},
    {"YES", "Yes"},
    {"CONFIRM", "Confirm"},
    {"InstallingMessage", "Installing Message"},
    {"PlusMessage", "Plus Message"},
    {"TimesMessage", "Times Message"},
};

std::string_view getMessageName(std::string_view key) {
    auto* found = std::find_if(std::begin(differingKeys), std::end(differingKeys),
                               [&](auto& e) { return e.key == key; });
    return found == std::end(differingKeys) ? key : found->name;
}

/// Returns the field of a message, or null if there is no message with this name.
std::string DTO::*findMessageField(const std::string& name) {
    for (const Field* field : DTOTextDictionaryLang::recordClass().getFields())
        if (getMessageName(field->key) == name && name != "Language")
            return std::get<Slot<std::string>>(field->memberVariable).member;
    return nullptr;
}

} // namespace

Strings DTOTextDictionaryLang::getList() {
    Strings names;
    for (const Field* field : recordClass().getFields())
        if (field->key != "Language") names.emplace_back(getMessageName(field->key));
    std::sort(names.begin(), names.end());
    return names;
}

std::string DTOTextDictionaryLang::getText(const std::string& name) const {
    auto slot = findMessageField(name);
    return slot ? this->*slot : "";
}

void DTOTextDictionaryLang::setText(const std::string& name, const std::string& text) {
    if (auto slot = findMessageField(name)) setAndMarkDirty(this->*slot, text);
}

} // namespace pagemoor
