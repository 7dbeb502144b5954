#pragma once

#include <string>
#include <vector>

/// The languages that a book can have.
class PMLanguage {
public:
    static std::vector<std::string> GetLanguages() {
        return {"EN-US", "ES-MX", "PT-BR", "FR-FR", "DE-DE", "EL-GR", "HU-HU"};
    }

    /// Returns `code` in capital letters, or an empty text if `GetLanguages` does not contain this code.
    static std::string find(const std::string& code);
    /// Returns whether `languages` contains `language`. Several languages are separated by ";". The
    /// comparison ignores case.
    static bool containsLanguage(const std::string& languages, const std::string& language);
    /// Returns whether an element with these languages is meant for readers of `language`. An element without
    /// a language is meant for all readers.
    static bool isElementForLanguage(const std::string& elementLanguages, const std::string& language) {
        return elementLanguages.empty() || containsLanguage(elementLanguages, language);
    }
};
