#include "DTO/util/PMLanguage.h"

#include "utility/PMStringUtil.h"

#include <algorithm>

using pagemoor::PMStringUtil;

std::string PMLanguage::find(const std::string& code) {
    for (auto& language : GetLanguages())
        if (containsLanguage(language, code)) return language;
    return {};
}

bool PMLanguage::containsLanguage(const std::string& languages, const std::string& language) {
    auto named = PMStringUtil::Split(PMStringUtil::ToLowerCase(languages), ';');
    return std::ranges::find(named, PMStringUtil::ToLowerCase(language)) != named.end();
}
