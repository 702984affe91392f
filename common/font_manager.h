// The font faces that the designer offers, and which face stands in for a missing one.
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

  // Reads the system's aliases and faces. The default font, once replaced, stays replaced.
  void Init();

  TFontListLock LockList();

  // The font to use for a stored font name: its substitute when one is set, itself when a face
  // draws it, else the default font. Letter case does not matter.
  QString CheckForFont(const QString& fontName) const;
  // Whether the default font has to stand in for this font.
  bool Lacks(const QString& fontName) const;
  // Whether a label that names the first font may do so only because the computer on which it was
  // saved lacked the second.
  bool MayStandInFor(const QString& fontName, const QString& missing) const;

  // The installed face that draws a font: its own, or one made to the same measures, so that a
  // label keeps its font names and its looks on machines without the usual faces. Empty when there
  // is none.
  QString FaceOf(const QString& fontName) const;
  // Whether the font is drawn with the bold style of FaceOf's face.
  bool NeedsBoldFace(const QString& fontName) const;

  // Changes whenever the results of this class may have changed, for callers that cache them.
  unsigned Revision() const { return FRevision; }

  // Lines of the form "face=substitute".
  QStringList FontSubstitutions() const;
  void SetFontSubstitutions(const QStringList& lines);

  // Whether faces for vertical writing, whose names begin with "@", are offered.
  bool ShowVerticalFonts() const;
  void SetShowVerticalFonts(bool value);

 private:
  // The substitute that the user has set for this font; nothing when there is none.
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
