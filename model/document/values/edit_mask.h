// The notation that tells which characters a text may have at which position. Masks of texts format
// values with it, and prompts check their input.
//
//   0 L A C   require a digit, a letter, a letter or digit, any character but a blank
//   9 l a c   allow one
//   #         allows a digit or a sign
//   > < <>    upper case from here on, lower case, either
//   \         makes the next character a literal, as all characters without a meaning are
//   !         what is missing is filled in on the left, not on the right
//   ;         ends the mask
#pragma once

#include <QString>
#include <span>
#include <vector>

#include "zelobjectsdb_export.h"

namespace orv {

class ZELOBJECTSDB_EXPORT TEditMask {
 public:
  enum class TFit { Invalid, Incomplete, Complete };

  explicit TEditMask(QStringView mask);

  // The mask's part before its first ";".
  static QString Pattern(QStringView mask);

  // Returns the number of positions and literals. If a mask has neither, it accepts all texts.
  qsizetype Length() const { return std::ssize(FSlots); }

  // Inserts the characters of the value into the positions between the literals. The characters are
  // not checked, and additional ones are kept.
  QString Format(QStringView value, QChar fill) const;
  // Like Format, but for a value that may already contain the literals. Each part between two
  // literals is filled separately.
  QString PadLiterals(QStringView value, QChar fill) const;

  // Checks a text that the user types from the left, with its literals. A blank leaves its position
  // empty.
  TFit Check(QStringView text) const;
  // Converts the letters of a text to the case in the mask.
  QString WithCase(QStringView text) const;
  // Inserts the literals that the user has left out before a typed character.
  QString WithLiterals(QStringView text) const;

 private:
  enum class TCase { Either, Upper, Lower };
  struct TSlot {
    // The literal, or the letter of the notation.
    QChar Character;
    bool IsLiteral;
    TCase Case;

    bool IsRequired() const;
    bool Takes(QChar character) const;
  };

  static QChar InCase(QChar character, TCase letterCase);
  QString Fill(std::span<const TSlot> stretch, QStringView value, QChar fill) const;

  std::vector<TSlot> FSlots;
  bool FPadsLeft = false;
  // The case that is in force at the end of the mask.
  TCase FLastCase = TCase::Either;
};

}  // namespace orv
