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

// Whether there are only digits, of any script, and the characters "+", ",", "-" and ".".
ZELCOMMON_EXPORT bool IsNumber(QStringView text);

// The last position of `part` in the text, counted from 1; 0 when it does not occur.
ZELCOMMON_EXPORT qsizetype StrLastPos(QStringView part, QStringView text);

// The first value equal to the text, letter case included; -1 when there is none.
ZELCOMMON_EXPORT qsizetype IndexText(const QString& text, const QStringList& values);

// Replaces in one pass: at each place the first pattern that fits wins, and what was put in is not
// looked at again. A pattern without a partner in `newPatterns` is removed.
ZELCOMMON_EXPORT QString ReplaceAll(const QString& subject, const QStringList& oldPatterns,
                                    const QStringList& newPatterns, bool ignoreCase = false);

// Hint markup as plain text: "<BR>" goes, "<HR>" becomes a tab, "<z>...</z>" goes with its content.
// `removeConsecutiveLineBreaks` makes one line break of up to four.
ZELCOMMON_EXPORT QString HTMLStrip(QString text, bool removeConsecutiveLineBreaks);

// Doubles each "&", for captions of menus and labels, where a single one marks a shortcut key.
ZELCOMMON_EXPORT QString DoubleAmpersand(QString text);

// The text in ASCII: accented letters become plain ones, other characters "?".
ZELCOMMON_EXPORT QString OStripAccents(const QString& text);

// Replaces "%NAME%" by the environment variable, whatever its letter case; an unknown name stays.
ZELCOMMON_EXPORT QString ExpandEnvVar(const QString& text);

}  // namespace orv::TzelUtils
