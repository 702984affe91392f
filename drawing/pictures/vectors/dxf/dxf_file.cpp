#include "drawing/pictures/vectors/dxf/dxf_file.h"

#include <QStringDecoder>
#include <QtEndian>
#include <cctype>

#include "drawing/pictures/formats/vector_graphic.h"

namespace orv::dxf {
namespace {

constexpr QByteArrayView kBinarySignature("AutoCAD Binary DXF\r\n\x1a\0", 22);
constexpr int kEmbeddedObject = 101;
constexpr int kComment = 999;
constexpr size_t kMostGroups = 10'000'000;

enum class TKind { Text, Bytes, Real, Int8, Int16, Int32, Int64 };

TKind KindOf(int code) {
  using enum TKind;
  // The type of a value by its group code. Each entry applies up to and including its code.
  constexpr std::pair<int, TKind> kRanges[] = {
      {9, Text},    {59, Real},   {79, Int16},   {99, Int32},  {109, Text},  {149, Real},
      {169, Int64}, {179, Int16}, {239, Real},   {289, Int16}, {299, Int8},  {309, Text},
      {319, Bytes}, {369, Text},  {389, Int16},  {399, Text},  {409, Int16}, {419, Text},
      {429, Int32}, {439, Text},  {459, Int32},  {469, Real},  {1003, Text}, {1004, Bytes},
      {1009, Text}, {1059, Real}, {1070, Int16}, {1071, Int32}};
  const auto range = std::ranges::lower_bound(kRanges, code, {}, &std::pair<int, TKind>::first);
  return range == std::end(kRanges) ? Text : range->second;
}

class TGroupReader {
 public:
  explicit TGroupReader(QByteArrayView file)
      : FRest(file), FIsBinary(file.startsWith(kBinarySignature)) {
    if (FIsBinary) Take(kBinarySignature.size());
    if (FRest.startsWith("\xEF\xBB\xBF")) Take(3);
    // The first group code is always 0. In files since release 13 it has two bytes.
    FHasWideCodes = FRest.size() > 1 && FRest[1] == 0;
  }

  bool AtEnd() const {
    return std::ranges::all_of(FRest, [](char c) { return std::isspace(static_cast<uchar>(c)); });
  }

  void SetEncoding(const QString& name) {
    if (QStringDecoder decoder(name.toLatin1().constData(), kFlags); decoder.isValid())
      FDecoder = std::move(decoder);
  }

  TGroup Next() {
    if (++FCount > kMostGroups) ThrowDrawingTooComplex();
    TGroup group = FIsBinary ? NextBinary() : NextText();
    // Some programs write larger numbers for the extents of an empty drawing.
    constexpr double kLargest = 1e20;
    group.Number = std::isnan(group.Number) ? 0 : std::clamp(group.Number, -kLargest, kLargest);
    return group;
  }

 private:
  static constexpr auto kFlags = QStringDecoder::Flag::Stateless;

  QByteArrayView Take(qsizetype size) {
    if (size > FRest.size()) ThrowDamagedDrawing();
    return std::exchange(FRest, FRest.sliced(size)).first(size);
  }

  QByteArrayView TakeUpTo(char end) {
    const qsizetype at = FRest.indexOf(end);
    return at < 0 ? Take(std::max<qsizetype>(FRest.size(), 1)) : Take(at + 1).chopped(1);
  }

  template <typename T>
  T TakeNumber() {
    return qFromLittleEndian<T>(Take(sizeof(T)).data());
  }

  TGroup NextText() {
    TGroup group;
    bool isNumber = false;
    group.Code = TakeUpTo('\n').trimmed().toInt(&isNumber);
    if (!isNumber) ThrowDamagedDrawing();
    QByteArrayView value = TakeUpTo('\n');
    if (value.endsWith('\r')) value.chop(1);
    const TKind kind = KindOf(group.Code);
    if (kind == TKind::Text) group.Text = FDecoder(value);
    if (kind > TKind::Bytes) group.Number = value.trimmed().toDouble();
    return group;
  }

  TGroup NextBinary() {
    constexpr int kWideCodeFollows = 255;
    TGroup group;
    if (!FHasWideCodes) group.Code = TakeNumber<quint8>();
    if (FHasWideCodes || group.Code == kWideCodeFollows) group.Code = TakeNumber<quint16>();
    switch (KindOf(group.Code)) {
      case TKind::Text:
        group.Text = FDecoder(TakeUpTo('\0'));
        break;
      case TKind::Bytes:
        Take(TakeNumber<quint8>());
        break;
      case TKind::Real:
        group.Number = TakeNumber<double>();
        break;
      case TKind::Int8:
        group.Number = TakeNumber<quint8>();
        break;
      case TKind::Int16:
        group.Number = TakeNumber<qint16>();
        break;
      case TKind::Int32:
        group.Number = TakeNumber<qint32>();
        break;
      case TKind::Int64:
        group.Number = static_cast<double>(TakeNumber<qint64>());
        break;
    }
    return group;
  }

  QByteArrayView FRest;
  bool FIsBinary;
  bool FHasWideCodes;
  size_t FCount = 0;
  QStringDecoder FDecoder{QStringDecoder::Latin1, kFlags};
};

class TParser {
 public:
  explicit TParser(QByteArrayView file) : FReader(file) { FReader.SetEncoding("windows-1252"); }

  TFile Run() && {
    TRecord record;
    while (record.Type != u"EOF" && !FReader.AtEnd()) {
      TGroup group = FReader.Next();
      if (group.Code == 0)
        Take(std::exchange(record, {group.Text.trimmed(), {}, {}}));
      else if (group.Code != kComment)
        record.Groups.push_back(std::move(group));
    }
    Take(std::move(record));
    if (!FSection.isEmpty()) ThrowDamagedDrawing();
    return std::move(FFile);
  }

 private:
  void Take(TRecord record) {
    const QString name = record.Text(2).trimmed().toUpper();
    if (record.Type == u"SECTION") {
      FSection = name;
      if (name == u"HEADER") TakeHeader(record);
    } else if (record.Type == u"ENDSEC") {
      FSection.clear();
    } else if (FSection == u"TABLES") {
      if (record.Type == u"LAYER") FFile.Layers[name] = record;
      if (record.Type == u"LTYPE") FFile.LineTypes[name] = record;
      if (record.Type == u"STYLE") FFile.TextStyles[name] = record;
    } else if (FSection == u"ENTITIES") {
      Append(FFile.Entities, std::move(record));
    } else if (FSection == u"BLOCKS" && record.Type == u"BLOCK") {
      FBlock = name;
      FFile.Blocks[name] = {record.Point(10), {}};
    } else if (FSection == u"BLOCKS") {
      Append(FFile.Blocks[FBlock].Entities, std::move(record));
    }
  }

  void TakeHeader(const TRecord& header) {
    QHash<QString, TRecord> variables;
    for (const TRecord& variable : header.SplitAt(9))
      variables[variable.Text(9).trimmed()] = variable;
    FFile.LineTypeScale = variables["$LTSCALE"].Number(40, 1);
    const bool isUnicode = variables["$ACADVER"].Text(1) >= u"AC1021";
    FReader.SetEncoding(
        isUnicode ? "UTF-8"
                  : variables["$DWGCODEPAGE"].Text(3).toUpper().replace("ANSI_", "windows-"));
  }

  static void Append(std::vector<TRecord>& entities, TRecord record) {
    // Since release 2018, a text may end with an embedded object that uses the same codes for other
    // values.
    if (record.Find(kEmbeddedObject)) record = record.Before(kEmbeddedObject);
    const bool isPart = record.Type == u"VERTEX" || record.Type == u"ATTRIB";
    (isPart && !entities.empty() ? entities.back().Parts : entities).push_back(std::move(record));
  }

  TGroupReader FReader;
  TFile FFile;
  QString FSection;
  QString FBlock;
};

}  // namespace

const TGroup* TRecord::Find(int code) const {
  const auto group = std::ranges::find(Groups, code, &TGroup::Code);
  return group == Groups.end() ? nullptr : &*group;
}

double TRecord::Number(int code, double fallback) const {
  const TGroup* const group = Find(code);
  return group ? group->Number : fallback;
}

int TRecord::Integer(int code, int fallback) const {
  return static_cast<int>(std::clamp<double>(Number(code, fallback), -INT_MAX, INT_MAX));
}

QString TRecord::Text(int code) const {
  const TGroup* const group = Find(code);
  return group ? group->Text : QString();
}

QList<double> TRecord::Numbers(int code) const {
  QList<double> numbers;
  for (const TGroup& group : Groups) {
    if (group.Code == code) numbers << group.Number;
  }
  return numbers;
}

QList<QPointF> TRecord::Points(int code) const {
  QList<QPointF> points;
  for (const TGroup& group : Groups) {
    if (group.Code == code) points << QPointF(group.Number, 0);
    if (group.Code == code + 10 && !points.isEmpty()) points.last().setY(group.Number);
  }
  return points;
}

std::vector<TRecord> TRecord::SplitAt(int code) const {
  std::vector<TRecord> records;
  for (const TGroup& group : Groups) {
    if (group.Code == code) records.emplace_back();
    if (!records.empty()) records.back().Groups.push_back(group);
  }
  return records;
}

TRecord TRecord::Before(int code) const {
  return {Type, {Groups.begin(), std::ranges::find(Groups, code, &TGroup::Code)}, {}};
}

TFile Parse(const QByteArray& file) {
  return TParser(file).Run();
}

}  // namespace orv::dxf
