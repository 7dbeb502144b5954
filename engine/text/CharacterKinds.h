#pragma once

#include <hb.h>

namespace engine {

inline hb_unicode_general_category_t getCategory(char32_t character) {
    return hb_unicode_general_category(hb_unicode_funcs_get_default(), character);
}

/// A variation selector is an invisible character that follows for example an emoji.
inline bool isVariationSelector(char32_t character) { return character >= 0xFE00 && character <= 0xFE0F; }

} // namespace engine
