/*
 * Holds the reader's messages for one language as string fields with English default texts.
 * DTOTextDictionary keeps a list of these tables and picks the first one whose "Language" covers
 * the requested code. If none does, it adds a new table with that code, so the table carries the
 * requested language but still has the English texts. Messages can be read through their getters,
 * or by name through getText and setText, which search the record's field list at run time. A
 * field that is added here therefore appears in getList and in the lookup without further
 * registration, unless its name and key differ.
 */
#pragma once

#include "DTO/DTO.h"

namespace pagemoor {

/// The messages that the program shows to the reader, in one language.
class DTOTextDictionaryLang : public DTO {
    // The second argument of FIELD names the message in code, and the third is its key in book
    // files. Changing a key means that texts stored under the old key no longer match the field.
    // If name and key differ, the pair must also be in differingKeys in DTOTextDictionary.cpp;
    // without it, getList returns the key, and a lookup by name fails. For example, the key
    // "BOOKSHELF_ERROR_0.1" belongs to the name "BOOKSHELF_ERROR_01". Message fields must be
    // std::string, because the lookup takes a string slot from the matching field. "Language" is a
    // field of the record too, but it is left out of the list and the lookup.
    RECORD(DTOTextDictionaryLang, DTO, "Text Dictionary Language")
    FIELD(std::string, Language, "Language", "EN-US")
    FIELD(std::string, BOOKSHELF_NEED_UPDATE_TITLE, "BOOKSHELF_NEED_UPDATE_TITLE", "Upgrade required")
    FIELD(std::string, BOOKSHELF_NEED_UPDATE_MESSAGE, "BOOKSHELF_NEED_UPDATE_MESSAGE",
          "Please upgrade to the latest version of the Vuruzuzor for the best performance.")
    FIELD(std::string, BOOKSHELF_CONTACT_TO_SERVER_ERROR, "BOOKSHELF_CONTACT_TO_SERVER_ERROR",
          "Sorry, there was a problem with your request. Please try again.")
    FIELD(std::string, BOOKSHELF_INVALID_DATE_TITLE, "BOOKSHELF_INVALID_DATE_TITLE", "Error")
    FIELD(std::string, BOOKSHELF_INVALID_DATE_MESSAGE, "BOOKSHELF_INVALID_DATE_MESSAGE",
          "Invalid values for birthdate. Insert the birthdate on the format DD/MM/YYYY.")
    FIELD(std::string, BOOKSHELF_BLANCK_FIELDS_TITLE, "BOOKSHELF_BLANCK_FIELDS_TITLE", "Error")
    FIELD(std::string, BOOKSHELF_BLANCK_FIELDS_MESSAGE, "BOOKSHELF_BLANCK_FIELDS_MESSAGE",
          "All the fields are mandatory. Please fill them all in.")
    FIELD(std::string, BOOKSHELF_ERROR_TITLE, "BOOKSHELF_ERROR_TITLE", "Error")
    FIELD(std::string, BOOKSHELF_ERROR_MESSAGE, "BOOKSHELF_ERROR_MESSAGE")
    FIELD(std::string, BOOKSHELF_ERROR_0, "BOOKSHELF_ERROR_0",
          "Sorry, there was a problem with your request. Please try again.")
    FIELD(std::string, BOOKSHELF_ERROR_01, "BOOKSHELF_ERROR_0.1",
          "Invalid values for birthday. Insert the birthdate on the format DD/MM/YYYY.") ///< without effect
    FIELD(std::string, BOOKSHELF_ERROR_02, "BOOKSHELF_ERROR_0.2",
          "You must be over 12 years old to register.") ///< without effect
    FIELD(std::string, BOOKSHELF_ERROR_11, "BOOKSHELF_ERROR_1.1",
          "Your email address is not in a valid format ") ///< without effect
    FIELD(std::string, BOOKSHELF_ERROR_12, "BOOKSHELF_ERROR_1.2",
          "Password must have at least five characters") ///< without effect
    FIELD(std::string, BOOKSHELF_ERROR_13, "BOOKSHELF_ERROR_1.3",
          "Password and confirmation password don't match")                              ///< without effect
    FIELD(std::string, BOOKSHELF_ERROR_14, "BOOKSHELF_ERROR_1.4", "User already exists") ///< without effect
    FIELD(std::string, BOOKSHELF_ERROR_15, "BOOKSHELF_ERROR_1.5",
          "There is no user registered with this email address") ///< without effect
    FIELD(std::string, BOOKSHELF_ERROR_16, "BOOKSHELF_ERROR_1.6",
          "Oops  We could not sign you in. Please, check your email and password") ///< without effect
    /// without effect
    FIELD(std::string, BOOKSHELF_ERROR_17, "BOOKSHELF_ERROR_1.7", "Oops  We could not change your password.")
    FIELD(std::string, BOOKSHELF_SIGN_IN_MESSAGE, "BOOKSHELF_SIGN_IN_MESSAGE") ///< without effect
    FIELD(std::string, BOOKSHELF_SYNC_ERROR_LOGIN, "BOOKSHELF_SYNC_ERROR_LOGIN",
          "You must be logged to sync books across devices")
    FIELD(std::string, BOOKSHELF_SUCCESS_SENT_EMAIL_MESSAGE, "BOOKSHELF_SUCCESS_SENT_EMAIL_MESSAGE",
          "We've sent your new password to the email address you used to register your account. Please, "
          "check your email.")
    FIELD(std::string, BOOKSHELF_SUCCESS_SENT_EMAIL_TITLE, "BOOKSHELF_SUCCESS_SENT_EMAIL_TITLE", "Success")
    FIELD(std::string, BOOKSHELF_RESTORE_OFFLINE, "BOOKSHELF_RESTORE_OFFLINE", "Offline")
    /// without effect
    FIELD(std::string, BOOKSHELF_UPDATE_TITLE, "BOOKSHELF_UPDATE_TITLE", "Update confirmation")
    /// without effect
    FIELD(std::string, BOOKSHELF_UPDATE_MESSAGE, "BOOKSHELF_UPDATE_MESSAGE",
          "Recent updates are available for this Title. Do you want to update it?")
    /// without effect
    FIELD(std::string, BOOKSHELF_UPDATE_CANCEL_BUTTON, "BOOKSHELF_UPDATE_CANCEL_BUTTON", "Not now")
    FIELD(std::string, BOOKSHELF_UPDATE_OK_BUTTON, "BOOKSHELF_UPDATE_OK_BUTTON", "OK") ///< without effect
    FIELD(std::string, BOOKSHELF_LOCKED_TITLE, "BOOKSHELF_LOCKED_TITLE", "Locked ")
    FIELD(std::string, BOOKSHELF_LOCKED_MESSAGE, "BOOKSHELF_LOCKED_MESSAGE",
          "Press the button for 3 seconds to unlock")
    FIELD(std::string, BOOKSHELF_LOCKED_URL_MESSAGE, "BOOKSHELF_LOCKED_URL_MESSAGE") ///< without effect
    FIELD(std::string, BOOKSHELF_LOCKED_PURCHASE_MESSAGE, "BOOKSHELF_LOCKED_PURCHASE_MESSAGE",
          "Please, unlock the bookshelf to buy this Title.")
    FIELD(std::string, BOOKSHELF_LOCKED_RESTORE_MESSAGE, "BOOKSHELF_LOCKED_RESTORE_MESSAGE",
          "Please, unlock the bookshelf to restore.") ///< without effect
    FIELD(std::string, BOOKSHELF_CONNECTION_ERROR_TITLE, "BOOKSHELF_CONNECTION_ERROR_TITLE",
          "Connection Error")
    FIELD(std::string, BOOKSHELF_CONNECTION_ERROR_MESSAGE, "BOOKSHELF_CONNECTION_ERROR_MESSAGE",
          "There is no internet connection.")
    FIELD(std::string, BOOKSHELF_CONNECTION_ERROR_DOWNLOAD_MESSAGE,
          "BOOKSHELF_CONNECTION_ERROR_DOWNLOAD_MESSAGE",
          "This Title can't be downloaded now. Please, check your connection or try again later.")
    FIELD(std::string, BOOKSHELF_NOT_AVAILABLE_TITLE, "BOOKSHELF_NOT_AVAILABLE_TITLE", "Non available Title")
    FIELD(std::string, BOOKSHELF_NOT_AVAILABLE_MESSAGE, "BOOKSHELF_NOT_AVAILABLE_MESSAGE",
          "This Title will be available soon ")
    FIELD(std::string, BOOKSHELF_PURCHASE_ERROR_TITLE, "BOOKSHELF_PURCHASE_ERROR_TITLE", "Error")
    FIELD(std::string, BOOKSHELF_PURCHASE_ERROR_MESSAGE, "BOOKSHELF_PURCHASE_ERROR_MESSAGE",
          "It was not possible to make this purchase right now. Please try again later ")
    FIELD(std::string, BOOKSHELF_RESTORE_TITLE, "BOOKSHELF_RESTORE_TITLE", "Restore Purchases")
    FIELD(std::string, BOOKSHELF_RESTORE_MESSAGE, "BOOKSHELF_RESTORE_MESSAGE",
          "Did you reinstall Pagemoor' Vuruzuzor or are accessing it from a new device?")
    FIELD(std::string, BOOKSHELF_RESTORE_BUTTON, "BOOKSHELF_RESTORE_BUTTON", "Restore") ///< without effect
    FIELD(std::string, BOOKSHELF_MUST_AGREE_TITLE, "BOOKSHELF_MUST_AGREE_TITLE",
          "Terms of Use & Privacy Policy")
    FIELD(std::string, BOOKSHELF_MUST_AGREE_MESSAGE, "BOOKSHELF_MUST_AGREE_MESSAGE",
          "You must agree with the Terms of Use & Privacy Policy.")
    FIELD(std::string, BOOKSHELF_DOWNLOAD_ERROR_MESSAGE, "BOOKSHELF_DOWNLOAD_ERROR_MESSAGE",
          "Do you want to restart the download? We will try to continue from where it stopped. In case of "
          "problem it will be started again.") ///< without effect
    /// without effect
    FIELD(std::string, BOOKSHELF_DOWNLOAD_ERROR_TITLE, "BOOKSHELF_DOWNLOAD_ERROR_TITLE", "Attention ")
    /// without effect
    FIELD(std::string, BOOKSHELF_DOWNLOAD_PRESS_MESSAGE, "BOOKSHELF_DOWNLOAD_PRESS_MESSAGE")
    FIELD(std::string, BOOKSHELF_DOWNLOAD_PRESS_TITLE, "BOOKSHELF_DOWNLOAD_PRESS_TITLE") ///< without effect
    /// without effect
    FIELD(std::string, BOOKSHELF_DOWNLOAD_ERROR_CANCEL_BUTTON, "BOOKSHELF_DOWNLOAD_ERROR_CANCEL_BUTTON")
    FIELD(std::string, BOOKSHELF_UNINSTALL_APP_TITLE, "BOOKSHELF_UNINSTALL_APP_TITLE", "Uninstall title")
    FIELD(std::string, BOOKSHELF_UNINSTALL_APP_MESSAGE, "BOOKSHELF_UNINSTALL_APP_MESSAGE",
          "Do you want to uninstall this title? To install it again in the future, just click on the icon on "
          "the Vuruzuzor and the title will download.")
    FIELD(std::string, BOOKSHELF_UNINSTALL_APP_CANCEL_BUTTON, "BOOKSHELF_UNINSTALL_APP_CANCEL_BUTTON", "No")
    FIELD(std::string, BOOKSHELF_UNINSTALL_APP_OK_BUTTON, "BOOKSHELF_UNINSTALL_APP_OK_BUTTON", "Yes")
    FIELD(std::string, BOOKSHELF_UNINSTALL_APP_SUCCESS_TITLE, "BOOKSHELF_UNINSTALL_APP_SUCCESS_TITLE",
          "Title uninstalled")
    FIELD(std::string, BOOKSHELF_UNINSTALL_APP_SUCCESS_MESSAGE, "BOOKSHELF_UNINSTALL_APP_SUCCESS_MESSAGE",
          "Title uninstalled successfully.")
    FIELD(std::string, SAVE_GALLERY, "SAVE_GALLERY", "Image saved successfully in the photo gallery ")
    FIELD(std::string, NO, "No", "No")
    FIELD(std::string, YES, "Yes", "Yes")
    FIELD(std::string, CONFIRM, "Confirm", "Confirm") ///< without effect
    /// without effect
    FIELD(std::string, PGREC_OVERWRITE, "PGREC_OVERWRITE",
          "There is already a recording for this page. Are you sure that you want to overwrite it?")
    FIELD(std::string, COVER_NARRATION_ON, "COVER_NARRATION_ON", "NARRATION ON")
    FIELD(std::string, COVER_NARRATION_OFF, "COVER_NARRATION_OFF", "NARRATION OFF")
    FIELD(std::string, COVER_NARRATION_CUSTOM, "COVER_NARRATION_CUSTOM", "CUSTOM NARRATION")
    FIELD(std::string, SUCCESS, "SUCCESS")
    FIELD(std::string, BOOKSHELF_ALL_APPS_OWNED_MESSAGE, "BOOKSHELF_ALL_APPS_OWNED_MESSAGE",
          "You already have all the titles that are currently available. Have fun ")
    FIELD(std::string, BOOKSHELF_ALL_APPS_OWNED_TITLE, "BOOKSHELF_ALL_APPS_OWNED_TITLE")
    FIELD(std::string, BOOKSHELF_DOWNLOAD_INTEGRITY_ERROR_TITLE, "BOOKSHELF_DOWNLOAD_INTEGRITY_ERROR_TITLE")
    FIELD(std::string, BOOKSHELF_DOWNLOAD_INTEGRITY_ERROR_MESSAGE,
          "BOOKSHELF_DOWNLOAD_INTEGRITY_ERROR_MESSAGE")
    FIELD(std::string, BOOKSHELF_ACTIVATE_IAP_TITLE, "BOOKSHELF_ACTIVATE_IAP_TITLE")
    FIELD(std::string, BOOKSHELF_ACTIVATE_IAP_MESSAGE, "BOOKSHELF_ACTIVATE_IAP_MESSAGE")
    FIELD(std::string, BOOKSHELF_IMPORTANT_UPDATES_MESSAGE, "BOOKSHELF_IMPORTANT_UPDATES_MESSAGE",
          "There might be updates for this Title. Please, check your internet connection.")
    FIELD(std::string, BOOKSHELF_CANT_LOAD_TITLE, "BOOKSHELF_CANT_LOAD_TITLE")
    /// without effect
    FIELD(std::string, SAVE_VIDEO_GALLERY, "SAVE_VIDEO_GALLERY", "Video saved successfully in the gallery ")
    /// without effect
    FIELD(std::string, GALLERY_PERMISSION_ERROR, "GALLERY_PERMISSION_ERROR",
          "Please ensure this app has access to photos and microphone on the device's privacy settings.")
    FIELD(std::string, InstallingMessage, "Installing Message", "Installing")
    /// The next two words are part of the question of a parental gate, for example "two plus three = ?".
    FIELD(std::string, PlusMessage, "Plus Message", "plus")
    FIELD(std::string, TimesMessage, "Times Message", "times")

public:
    /// Returns the names of all messages in alphabetical order. For example, "YES" is the name of the message
    /// that `getYES` returns.
    static Strings getList();
    /// Returns an empty text if there is no message with this name.
    std::string getText(const std::string& name) const;
    // Replaces the text of one message through setAndMarkDirty, unlike
    // DTOTextDictionary::getLanguage, which adds a missing table without marking the book as
    // changed. The name must be one that getList returns, with the same upper and lower case, and
    // not the key from the book file. For example, "YES" finds the field with the key "Yes", but
    // "Yes" finds nothing, because that key is translated to "YES" before the comparison. With an
    // unknown name, or with "Language", the call does nothing and reports no error. Messages
    // marked as without effect can be set like the others.
    void setText(const std::string& name, const std::string& text);
};

} // namespace pagemoor
