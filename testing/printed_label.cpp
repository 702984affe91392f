#include "testing/printed_label.h"

#include <QPainter>
#include <QRegularExpression>
#include <map>
#include <stdexcept>

#include "base/testing/shell.h"

namespace orv::testing {
namespace {

class JobReader {
 public:
  JobReader(std::string_view job, const PrintHeads& heads) : FRest(job), FHeads(heads) {}

  std::vector<PrintedLabel> Read() {
    while (!FRest.empty()) {
      const std::string_view line = TakeUpTo("\r\n");
      Execute(QString::fromLatin1(line.data(), qsizetype(line.size())));
    }
    return FLabels;
  }

 private:
  using Match = QRegularExpressionMatch;

  static void Require(bool condition, const QString& complaint) {
    if (!condition) throw std::runtime_error(complaint.toStdString());
  }

  std::string_view TakeUpTo(std::string_view end) {
    const size_t at = FRest.find(end);
    Require(at != FRest.npos, "the job ends in the middle of a command");
    const std::string_view taken = FRest.substr(0, at);
    FRest.remove_prefix(at + end.size());
    return taken;
  }

  void Execute(const QString& command) {
    struct Handler {
      QChar Letter;
      QRegularExpression Arguments;
      void (JobReader::*Run)(const Match&);
    };
    // N stands for a number.
    const auto syntax = [](QString text) {
      return QRegularExpression("^." + text.replace('N', R"((-?\d+(?:\.\d+)?))") + '$');
    };
    static const Handler kHandlers[] = {
        {'S', syntax(R"( \w+;N,N,N,N,N)"), &JobReader::BeginLabel},
        {'d', syntax(" (IMG|PCX);(.+)"), &JobReader::Download},
        {'e', syntax(" (IMG|PCX);(.+)"), &JobReader::Erase},
        {'I', syntax("N,N,0,1,1;(.+)"), &JobReader::DrawPicture},
        {'G', syntax(R"(N,N,0;R:N,N(?:,N,N|\[F:100%\]))"), &JobReader::DrawBox},
        {'A', syntax(" N"), &JobReader::Print},
    };
    FCommands += command;
    for (const Handler& handler : kHandlers) {
      if (!command.startsWith(handler.Letter)) continue;
      const Match match = handler.Arguments.match(command);
      Require(match.hasMatch(), "cannot read " + command);
      (this->*handler.Run)(match);
    }
  }

  int Dots(const Match& match, int group) const {
    return qRound(match.captured(group).toDouble() * FHeads.DotsPerInch / 25.4);
  }

  void BeginLabel(const Match& match) {
    FInk = QImage(Dots(match, 5), Dots(match, 3), QImage::Format_RGB32);
    FInk.fill(Qt::white);
  }

  void Download(const Match& match) {
    Require(TakeUpTo("\x1B:").empty(), "a picture's data does not follow its command");
    const std::string_view data = TakeUpTo(
        "\x1B"
        "end-of-data\r\n");
    const std::string pixels =
        base::testing::RunShell(match.captured(1) == "IMG" ? "gemtopnm" : "pcxtoppm", data);
    FPictures[match.captured(2)] = QImage::fromData(QByteArray::fromStdString(pixels));
  }

  void Erase(const Match& match) { FPictures.erase(match.captured(2)); }

  void DrawPicture(const Match& match) {
    const QImage& picture = FPictures[match.captured(3)];
    Require(!picture.isNull() && !FInk.isNull(), "cannot place " + match.captured(3));
    QPainter painter(&FInk);
    painter.setCompositionMode(QPainter::CompositionMode_Darken);
    painter.drawImage(Dots(match, 1), Dots(match, 2), picture);
  }

  void DrawBox(const Match& match) {
    Require(!FInk.isNull(), "a box comes before the label's size");
    const QRect outer(Dots(match, 1), Dots(match, 2), Dots(match, 3), Dots(match, 4));
    const QMargins edges(Dots(match, 5), Dots(match, 6), Dots(match, 5), Dots(match, 6));
    const QRect hole = match.hasCaptured(5) ? outer - edges : QRect();
    QPainter painter(&FInk);
    for (const QRect& part : QRegion(outer) - (hole.isValid() ? hole : QRect()))
      painter.fillRect(part, Qt::black);
  }

  void Print(const Match& match) {
    FLabels.push_back({FHeads.HasRedHead ? FoldHalves() : FInk, match.captured(1).toInt(),
                       std::exchange(FCommands, {})});
  }

  QImage FoldHalves() const {
    const int half = (FInk.width() + 1) / 2;
    QImage label = FInk.copy(0, 0, half, FInk.height());
    for (int y = 0; y < FInk.height(); ++y)
      for (int x = half; x < FInk.width(); ++x)
        if (qGray(FInk.pixel(x, y)) == 0) label.setPixel(x - half, y, qRgb(255, 0, 0));
    return label;
  }

  std::string_view FRest;
  const PrintHeads FHeads;
  std::map<QString, QImage> FPictures;
  QImage FInk;
  QStringList FCommands;
  std::vector<PrintedLabel> FLabels;
};

}  // namespace

QStringList PrintedLabel::CommandsThatBeginWith(QChar letter) const {
  return Commands.filter(QRegularExpression(QString('^') + letter));
}

std::vector<PrintedLabel> DrawJob(std::string_view job, const PrintHeads& heads) {
  return JobReader(job, heads).Read();
}

}  // namespace orv::testing
