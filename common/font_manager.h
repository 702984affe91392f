// The font faces that the designer offers, and the substitutes for missing ones.
#pragma once

#include <QStringList>
#include <atomic>
#include <mutex>
#include <optional>

#include "zelcommon_export.h"

namespace orv {

class ZELCOMMON_EXPORT TzelFontManager {
 public:
  // The installed faces and the printers' resident fonts, sorted without regard to case, locked for
  // as long as this lives.
  class TFontListLock {
   public:
    const QStringList* operator->() const { return &FList; }
    const QStringList& operator*() const { return FList; }

   private:
    friend class TzelFontManager;
    TFontListLock(std::recursive_mutex& lock, const QStringList& list)
        : FGuard(lock), FList(list) {}

    std::unique_lock<std::recursive_mutex> FGuard;
    const QStringList& FList;
  };

  // Reads the system's fonts and aliases. A default font that was replaced remains replaced.
  void Init();

  TFontListLock LockList();

  // Returns the font to use for a stored font name: its substitute if there is one, the font itself
  // if a face can draw it, or else the default font. Letter case does not matter.
  QString CheckForFont(const QString& fontName) const;
  // Returns whether the font is missing, so that the default font replaces it.
  bool Lacks(const QString& fontName) const;
  // Returns whether a label may only use the font `fontName` because `missing` was not installed on
  // the computer on which the label was saved.
  bool MayStandInFor(const QString& fontName, const QString& missing) const;

  // Returns the installed face that draws a font: the font's own face, or one with the same
  // dimensions. So labels keep their font names and appearance on computers without the usual
  // fonts. The result is empty if there is no face.
  QString FaceOf(const QString& fontName) const;
  // Returns whether the font is drawn with the bold style of the face that FaceOf returns.
  bool NeedsBoldFace(const QString& fontName) const;

  // Changes whenever the results of this class may have changed, for callers that cache them.
  unsigned Revision() const { return FRevision; }

  // Lines of the form "face=substitute".
  QStringList FontSubstitutions() const;
  void SetFontSubstitutions(const QStringList& lines);

  // Whether faces for vertical writing are offered. Their names begin with "@".
  bool ShowVerticalFonts() const;
  void SetShowVerticalFonts(bool value);

 private:
  // Returns the substitute that the user has set for this font, or nullopt if there is none.
  std::optional<QString> SubstituteOf(const QString& fontName) const;
  void ReadSubstitutedFonts();
  void ReadFonts();

  mutable std::recursive_mutex FLock;
  QStringList FSystemAliases;
  QStringList FInstalled;
  QStringList FFontList;
  QStringList FSubstitutions;
  QString FDefaultFont = QStringLiteral("Swiss 721");
  bool FShowVerticalFonts = true;
  std::atomic<unsigned> FRevision = 0;
};

// Null before StartCommon and after StopCommon.
ZELCOMMON_EXPORT extern TzelFontManager* zelFontManager;

}  // namespace orv
