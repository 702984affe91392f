#include "drawing/editor/clipboard/clipboard.h"

#include <QClipboard>
#include <QElapsedTimer>
#include <QGuiApplication>

#include "common/text/translate.h"
#include "drawing/pictures/formats/img_graphic.h"

namespace orv {
namespace {

// The current content of the clipboard. Do not keep the reference: another program may replace the
// content at any time.
const QMimeData& Held() {
  static const QMimeData nothing;
  const QMimeData* const data = QGuiApplication::clipboard()->mimeData();
  return data ? *data : nothing;
}

}  // namespace

TzelClipboard& ZelClipboard() {
  static TzelClipboard clipboard;
  return clipboard;
}

TzelClipboard::TzelClipboard() {
  connect(QGuiApplication::clipboard(), &QClipboard::dataChanged, this, [this] {
    FOffer.reset();
    emit Changed();
  });
}

const TzelClipboard::TOffer& TzelClipboard::Offer() const {
  if (FOffer) return *FOffer;
  // On X11, Qt waits five seconds for another program, and then reports no formats. It would wait
  // again for each further question.
  constexpr int kNoAnswer = 500;
  QElapsedTimer waiting;
  waiting.start();
  if (Held().formats().isEmpty() && waiting.hasExpired(kNoAnswer)) {
    FOffer = {.ForEditor = true};
  } else {
    FOffer = {.ForEditor = HasFormat(zelClipboardFormatID) || HasText() || HasPicture(),
              .Profile = HasFormat(zelClipboardProfileFormatID)};
  }
  return *FOffer;
}

template <typename F>
void TzelClipboard::Write(F fill) {
  const TClipboardUpdate update(*this);
  if (!FWritten) FWritten = std::make_unique<QMimeData>();
  fill(*FWritten);
}

void TzelClipboard::EndUpdate() {
  if (FBatch.End() && FWritten) QGuiApplication::clipboard()->setMimeData(FWritten.release());
}

void TzelClipboard::Clear() {
  FWritten = nullptr;
  QGuiApplication::clipboard()->clear();
}

QStringList TzelClipboard::Formats() const {
  QStringList formats = Held().formats();
  // On X11, these requests are listed among the formats of other programs.
  for (const char* const request : {"TARGETS", "MULTIPLE", "TIMESTAMP", "SAVE_TARGETS"})
    formats.removeAll(QLatin1String(request));
  return formats;
}

bool TzelClipboard::HasText() const {
  return Held().hasText();
}

bool TzelClipboard::HasPicture() const {
  return Held().hasImage() || Held().hasFormat(TIMGGraphic::kMimeType);
}

QByteArray TzelClipboard::GetBuffer(const QString& format) const {
  return Held().data(format);
}

void TzelClipboard::SetBuffer(const QString& format, const QByteArray& data) {
  Write([&](QMimeData& written) { written.setData(format, data); });
}

QString TzelClipboard::GetAsText() const {
  return Held().text();
}

void TzelClipboard::SetAsText(const QString& text) {
  Write([&](QMimeData& written) { written.setText(text); });
}

void TzelClipboard::AssignTo(TPicture& picture) const {
  if (Held().hasFormat(TIMGGraphic::kMimeType)) {
    auto graphic = std::make_unique<TIMGGraphic>();
    graphic->LoadFromClipboardFormat(Held());
    return picture.SetGraphic(std::move(graphic));
  }
  const auto image = Held().imageData().value<QImage>();
  if (image.isNull()) throw EzelClipboardException(Tr("Invalid clipboard format"));
  picture.SetImage(image);
}

void TzelClipboard::Assign(const TPicture& picture) {
  if (picture.IsEmpty()) return;
  Write([&graphic = *picture.Graphic()](QMimeData& written) {
    written.setImageData(graphic.Render(graphic.Size()));
    const auto* const img = dynamic_cast<const TIMGGraphic*>(&graphic);
    if (img && img->Image().depth() == 1) img->SaveToClipboardFormat(written);
  });
}

QString TzelClipboard::GetClipboardFormats() const {
  constexpr int kRuleLength = 65;
  const QString rule(kRuleLength, u'-');
  const QString lineEnd = QStringLiteral("\r\n");
  const QStringList head{rule, QStringLiteral("Clipboard data formats: "), rule};
  return (head + Formats()).join(lineEnd) + lineEnd;
}

}  // namespace orv
