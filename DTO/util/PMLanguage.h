#pragma once

#include <string>
#include <vector>

/// The languages that a book can speak.
class PMLanguage {
public:
    static std::vector<std::string> GetLanguages() {
        return {"EN-US", "ES-MX", "PT-BR", "FR-FR", "DE-DE", "EL-GR", "HU-HU"};
    }

    /// The language that is meant, in capital or small letters. Empty for what is none.
    static std::string find(const std::string& code);
    /// Whether what a record says of its language means this one: it may be several, with ";" between them,
    /// in capital or small letters.
    static bool names(const std::string& languages, const std::string& language);
    /// The same for what is meant for everybody as long as it says nothing.
    static bool isFor(const std::string& languages, const std::string& language) {
        return languages.empty() || names(languages, language);
    }
};
