// Small operations on texts that many packages share.
#pragma once

#include <QByteArray>
#include <QString>
#include <QStringList>

#include "zelcommon_export.h"

namespace orv::TzelUtils {

// Removes blanks, tabs, line breaks and NUL characters.
ZELCOMMON_EXPORT QString RemoveSpaces(QString text);
ZELCOMMON_EXPORT QByteArray RemoveSpaces(const QByteArray& text);

// Removes all characters but "0" to "9".
ZELCOMMON_EXPORT QString OnlyDigits(QString text);

// Returns whether the text only contains digits of any script and the characters "+", ",", "-" and
// ".".
ZELCOMMON_EXPORT bool IsNumber(QStringView text);

// The last position of `part` in the text, counted from 1; 0 when it does not occur.
ZELCOMMON_EXPORT qsizetype StrLastPos(QStringView part, QStringView text);

// Returns the index of the first equal value, or -1 if there is none. Letter case matters.
ZELCOMMON_EXPORT qsizetype IndexText(const QString& text, const QStringList& values);

// Replaces all patterns in a single pass. At each position, the first matching pattern is used, and
// inserted text is not searched again. A pattern without a counterpart in `newPatterns` is removed.
ZELCOMMON_EXPORT QString ReplaceAll(const QString& subject, const QStringList& oldPatterns,
                                    const QStringList& newPatterns, bool ignoreCase = false);

// Converts hint markup to plain text: "<BR>" is removed, "<HR>" becomes a tab, and "<z>...</z>" is
// removed with its content. `removeConsecutiveLineBreaks` replaces up to four line breaks by a
// single one.
ZELCOMMON_EXPORT QString HTMLStrip(QString text, bool removeConsecutiveLineBreaks);

// Doubles each "&" for captions of menus and labels, where a single one marks a shortcut letter.
ZELCOMMON_EXPORT QString DoubleAmpersand(QString text);

// Returns the text in ASCII. Letters lose their accents, and other characters become "?".
ZELCOMMON_EXPORT QString OStripAccents(const QString& text);

// Replaces "%NAME%" by the value of the environment variable. The name is case-insensitive. Unknown
// names remain unchanged.
ZELCOMMON_EXPORT QString ExpandEnvVar(const QString& text);

}  // namespace orv::TzelUtils
