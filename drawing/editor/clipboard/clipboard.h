// The system's clipboard with the program's own two formats. Formats are MIME types. For the user
// interface's thread only.
#pragma once

#include <QMimeData>
#include <memory>
#include <optional>

#include "common/errors.h"
#include "drawing/changes/batch.h"
#include "drawing/pictures/picture.h"

namespace orv {

class EzelClipboardException : public Ezel {
 public:
  using Ezel::Ezel;
};

class ORVDRAWENGR_EXPORT TzelClipboard : public QObject {
  Q_OBJECT

 public:
  TzelClipboard();

  // The program's own formats: one for shapes, one for laser profiles.
  static inline const QString zelClipboardFormatID = QStringLiteral("zelObjectsDBFormat");
  static inline const QString zelClipboardProfileFormatID =
      QStringLiteral("zelObjectsDBProfileFormat");

  // Each write replaces the clipboard's content. The writes of one batch are combined, so that the
  // clipboard holds several formats.
  void BeginUpdate() { FBatch.Begin(); }
  void EndUpdate();
  void Clear();

  QStringList Formats() const;
  int FormatCount() const { return static_cast<int>(Formats().size()); }
  bool HasFormat(const QString& format) const { return Formats().contains(format); }
  bool HasText() const;
  bool HasPicture() const;
  // Whether the clipboard holds something that an editor can paste: shapes, a text or a picture.
  // This is also assumed if the program with the content does not answer, since it may do so later.
  bool HasZelFormat() const { return Offer().ForEditor; }
  bool HasZelProfileFormat() const { return Offer().Profile; }

  // The data in one format, empty when the clipboard does not have it.
  QByteArray GetBuffer(const QString& format) const;
  void SetBuffer(const QString& format, const QByteArray& data);
  QString GetAsText() const;
  void SetAsText(const QString& text);
  // Throws EzelClipboardException when there is no picture.
  void AssignTo(TPicture& picture) const;
  void Assign(const TPicture& picture);

  // A readable list of the clipboard's formats, to find out why something cannot be pasted.
  QString GetClipboardFormats() const;

 signals:
  void Changed();

 private:
  struct TOffer {
    bool ForEditor = false;
    bool Profile = false;
  };
  // Asks for the formats only once after each change, since that can take seconds.
  const TOffer& Offer() const;

  template <typename F>
  void Write(F fill);

  mutable std::optional<TOffer> FOffer;
  std::unique_ptr<QMimeData> FWritten;
  TNesting FBatch;
};

using TClipboardUpdate =
    THold<TzelClipboard, &TzelClipboard::BeginUpdate, &TzelClipboard::EndUpdate>;

ORVDRAWENGR_EXPORT TzelClipboard& ZelClipboard();

}  // namespace orv
