#include "testing/printed_label.h"

#include <QRegularExpression>
#include <QStringDecoder>
#include <stdexcept>

#include "base/testing/shell.h"
#include "testing/printer/label_drawer.h"

namespace orv::testing {
namespace {

constexpr char kEscape = '\x1B';

void Require(bool condition, const QString& complaint) {
  if (!condition) throw std::runtime_error(complaint.toStdString());
}

// The export writes UTF-8. The driver writes in the code page that its user has chosen.
QString Decoded(std::string_view line) {
  QStringDecoder utf8(QStringDecoder::Utf8);
  const QString text = utf8(QByteArrayView(line.data(), qsizetype(line.size())));
  return utf8.hasError() ? QString::fromLatin1(line.data(), qsizetype(line.size())) : text;
}

QImage DecodedPicture(const QString& format, const std::string& file) {
  if (format == u"PNG") return QImage::fromData(QByteArray::fromStdString(file));
  const std::string pixels =
      base::testing::RunShell(format == u"IMG" ? "gemtopnm" : "pcxtoppm", file);
  return QImage::fromData(QByteArray::fromStdString(pixels));
}

class JobReader {
 public:
  JobReader(std::string_view job, const PrintHeads& heads) : FRest(job), FHeads(heads) {}

  std::vector<PrintedLabel> Read() {
    while (!FRest.empty()) Execute(Decoded(TakeUpTo("\r\n")));
    return std::move(FLabels);
  }

 private:
  using Match = QRegularExpressionMatch;

  std::string_view TakeUpTo(std::string_view end) {
    const size_t at = FRest.find(end);
    Require(at != FRest.npos, "the job ends in the middle of a command");
    const std::string_view taken = FRest.substr(0, at);
    FRest.remove_prefix(at + end.size());
    return taken;
  }

  void Execute(const QString& command) {
    struct Handler {
      QRegularExpression Syntax;
      void (JobReader::*Run)(const Match&);
    };
    static const Handler kHandlers[] = {
        {QRegularExpression("^m ([mi])$"), &JobReader::SetUnit},
        // The command "S" has the label's margins, height, distance and width, which may follow a
        // sensor type.
        {QRegularExpression(R"(^S (?:[a-z]\w*;)?([\d.,-]+)(?:;.*)?$)"), &JobReader::BeginLabel},
        {QRegularExpression(R"(^d (\w+);([^\[]+))"), &JobReader::Download},
        {QRegularExpression("^e (IMG|PCX|PNG);(.+)$"), &JobReader::Erase},
        {QRegularExpression(R"(^F(\d+);(.+)$)"), &JobReader::NumberFont},
        {QRegularExpression("^D (.+),(.+)$"), &JobReader::Shift},
        {QRegularExpression("^([TBIG])(?::([^;]+);)?([^;]*);(.*)$"), &JobReader::Place},
        {QRegularExpression("^R ([^;]+);(.*)$"), &JobReader::Replace},
        {QRegularExpression(R"(^A (\[NO\])?(\d*|\[\?.*\])$)"), &JobReader::Print},
    };
    FCommands += command;
    for (const Handler& handler : kHandlers) {
      const Match match = handler.Syntax.match(command);
      if (match.hasMatch()) return (this->*handler.Run)(match);
    }
    static const QRegularExpression known("^([SdTBIGRA][ :\\d]|e (IMG|PCX|PNG))");
    Require(!known.match(command).hasMatch(), "cannot read " + command);
  }

  void SetUnit(const Match& match) {
    FDotsPerUnit = FHeads.DotsPerInch / (match.captured(1) == u"i" ? 1 : 25.4);
  }

  void BeginLabel(const Match& match) {
    const QStringList lengths = match.captured(1).split(u',');
    Require(lengths.size() >= 5, "a label has no size");
    const auto dots = [&](int i) { return qRound(lengths[i].toDouble() * FDotsPerUnit); };
    FSize = {dots(4), dots(2)};
    FOffset = {};
    FObjects.clear();
    FFields = {};
  }

  void Shift(const Match& match) {
    FOffset = QPointF(match.captured(1).toDouble(), match.captured(2).toDouble()) * FDotsPerUnit;
  }

  // Data that starts with ESC ":" ends at the word "end-of-data". Data that starts with ESC "."
  // ends at the next single ESC, because an ESC in the data is doubled.
  void Download(const Match& match) {
    const std::string_view begin = FRest.substr(0, 2);
    Require(begin == "\x1B:" || begin == "\x1B.", "a file's data does not follow its command");
    FRest.remove_prefix(2);
    const std::string file = begin[1] == ':' ? std::string(TakeUpTo("\x1B"
                                                                    "end-of-data\r\n"))
                                             : TakeEscaped();
    const QString type = match.captured(1);
    if (type == u"TTF")
      FFonts.Store(match.captured(2), QByteArray::fromStdString(file));
    else
      FPictures[match.captured(2)] = DecodedPicture(type, file);
  }

  std::string TakeEscaped() {
    std::string file;
    while (true) {
      file += TakeUpTo({&kEscape, 1});
      Require(!FRest.empty(), "the job ends in a file");
      const char next = FRest.front();
      FRest.remove_prefix(1);
      if (next != kEscape) break;
      file += kEscape;
    }
    Require(TakeUpTo("\r\n").empty(), "a file has no end");
    return file;
  }

  void Erase(const Match& match) {
    if (match.captured(2) == u"*") return FPictures.clear();
    FPictures.remove(match.captured(2));
  }

  void NumberFont(const Match& match) {
    FFonts.Number(match.captured(1).toInt(), match.captured(2));
  }

  void Place(const Match& match) {
    Require(!FSize.isEmpty(), "an object comes before the label's size");
    const QString name = match.captured(2);
    PlacedObject object{match.captured(1).front(), name, match.captured(3).split(u',')};
    if (name.isEmpty()) object.Field = u'#' + QString::number(FObjects.size());
    for (const ContentPiece& piece : PiecesOf(match.captured(4))) {
      if (piece.Calls("J")) object.Alignment = piece.Arguments.value(0);
      object.IsHidden |= piece.Calls("I");
    }
    FFields.Set(object.Field, match.captured(4));
    const auto old = std::ranges::find(FObjects, object.Field, &PlacedObject::Field);
    old == FObjects.end() ? FObjects.push_back(object) : void(*old = object);
  }

  void Replace(const Match& match) {
    Require(FFields.Contains(match.captured(1)), "there is no field " + match.captured(1));
    FFields.Set(match.captured(1), match.captured(2));
  }

  void Print(const Match& match) {
    const bool isAsked = match.captured(2).startsWith(u'[');
    const int amount = isAsked ? 1 : match.captured(2).toInt();
    if (!match.captured(1).isEmpty()) return;
    const bool differ = FFields.HasCounter();
    for (int i = 0; i < (differ ? amount : 1); ++i) {
      FLabels.push_back(Drawn());
      FLabels.back().Copies = differ ? 1 : amount;
      FFields.CountLabel();
    }
  }

  PrintedLabel Drawn() {
    Require(!FSize.isEmpty(), "a label has no size");
    QImage ink(FSize, QImage::Format_RGB32);
    ink.fill(Qt::white);
    LabelDrawer drawer(ink, FDotsPerUnit, FOffset, FFonts, FPictures);
    for (const PlacedObject& object : FObjects) drawer.Draw(object, FFields);
    return {.Dots = FHeads.HasRedHead ? FoldHalves(ink) : ink,
            .Commands = std::exchange(FCommands, {})};
  }

  static QImage FoldHalves(const QImage& ink) {
    const int half = (ink.width() + 1) / 2;
    QImage label = ink.copy(0, 0, half, ink.height());
    for (int y = 0; y < ink.height(); ++y)
      for (int x = half; x < ink.width(); ++x)
        if (qGray(ink.pixel(x, y)) == 0) label.setPixel(x - half, y, qRgb(255, 0, 0));
    return label;
  }

  std::string_view FRest;
  const PrintHeads FHeads;
  double FDotsPerUnit = FHeads.DotsPerInch / 25.4;

  // The objects that stay in the printer after a label.
  PrinterFonts FFonts;
  QHash<QString, QImage> FPictures;

  // The current label.
  QSize FSize;
  QPointF FOffset;
  std::vector<PlacedObject> FObjects;
  PrinterFields FFields;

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
