// Loads damaged and malicious files. Each must give an error or a document that can be shown and
// saved, without a long wait and without writing a file. ORV_MUTATIONS sets the number of rounds.
#include <QDir>
#include <ctime>
#include <random>

#include "container/engine/label/label_file.h"
#include "model/testing/document_fixture.h"
#include "model/testing/full_label.h"

namespace orv::testing {
namespace {

// The positions in an entry that can be mutated. They are collected once, since a search for each
// mutation would take far longer than loading the result.
struct TPlaces {
  void Collect(pugi::xml_node parent) {
    for (const pugi::xml_node child : parent) {
      if (child.type() != pugi::node_element) continue;
      Elements.push_back(child);
      if (child.child("DLBehavior")) Links.push_back(child);
      if (child.attribute("ID") && parent.name() == std::string_view("os"))
        Ids.push_back(child.attribute("ID").as_uint());
      Collect(child);
    }
  }

  std::vector<pugi::xml_node> Elements;
  std::vector<pugi::xml_node> Links;
  std::vector<unsigned> Ids;
  pugi::xml_node Bin;  // receives removed nodes, so that the lists above stay valid
};

class TMutator {
 public:
  TMutator(unsigned seed, QString path) : FRandom(seed), FPath(std::move(path)) {}

  void Mutate(TLabelEntries& entries) {
    std::optional<std::string>* const all[] = {
        &entries.DBObjects,        &entries.DBObjects,      &entries.DBObjects, &entries.DBObjects,
        &entries.LayoutProperties, &entries.UserSettings,   &entries.Devices,   &entries.History,
        &entries.DBConnections,    &entries.CompoundPrompts};
    std::optional<std::string>& entry = *AnyOf(all);
    if (!entry) return;
    if (Below(10) == 0) return MutateBytes(*entry);
    pugi::xml_document document;
    if (!xml::Parse(document, *entry)) return;
    TPlaces places;
    places.Collect(document.document_element());
    if (places.Elements.empty()) return;
    places.Bin = document.append_child("Bin");
    for (size_t count = 1 + Below(entry->size() / 1000 + 3); count > 0; --count) MutateTree(places);
    document.remove_child(places.Bin);
    entry = xml::ToText(document).toStdString();
  }

 private:
  size_t Below(size_t count) { return FRandom() % count; }
  template <typename Range>
  auto AnyOf(const Range& range) -> decltype(range[0]) {
    return range[Below(std::size(range))];
  }

  void MutateBytes(std::string& text) {
    if (Below(3) == 0) text.resize(Below(text.size() + 1));
    for (int i = 0; i < 4 && !text.empty(); ++i)
      text[Below(text.size())] = static_cast<char>(FRandom());
  }

  void MutateTree(TPlaces& places) {
    const QByteArray values[] = {"",
                                 "0",
                                 "1",
                                 "-1",
                                 "2",
                                 "255",
                                 "65536",
                                 "2147483647",
                                 "-2147483648",
                                 "9223372036854775807",
                                 "1e30",
                                 "-1e30",
                                 "1e-30",
                                 "1e308",
                                 "nan",
                                 "0.001",
                                 "<b><",
                                 "%s%n",
                                 "\xFF\xFE",
                                 QByteArray(3000, '9'),
                                 FPath.toUtf8()};
    pugi::xml_node node = AnyOf(places.Elements);
    const pugi::xml_node other = AnyOf(places.Elements);
    switch (Below(12)) {
      case 0:
        places.Bin.append_move(node);
        break;
      case 1:
        node.parent().insert_copy_after(other, node);
        break;
      case 2:
        node.parent().attribute("Class").set_value(qPrintable(AnyOf(TZWDeRegister::ShapeNames())));
        break;
      case 3:
        LinkAnyTwo(places);
        break;
      default:
        if (node.text() || !node.first_child()) node.text().set(AnyOf(values).constData());
    }
  }

  void LinkAnyTwo(TPlaces& places) {
    if (places.Links.empty() || places.Ids.empty()) return;
    const pugi::xml_node link = AnyOf(places.Links);
    while (link.first_child()) places.Bin.append_move(link.first_child());
    xml::Write(link, "DLBehavior", TzelDataBehavior::zeldbVariable);
    xml::Write(link, "DLSID", AnyOf(places.Ids));
  }

  std::mt19937 FRandom;
  QString FPath;
};

TLabelEntries AllEntries() {
  TLabelEntries entries;
  entries.DBObjects = entries.LayoutProperties = entries.UserSettings = entries.Devices = "";
  entries.History = entries.DBConnections = entries.CompoundPrompts = "";
  return entries;
}

using MutationTest = DocumentTest;

TEST_F(MutationTest, ADamagedDocumentGivesAnErrorOrADocument) {
  constexpr std::clock_t kLongestRound = 20 * CLOCKS_PER_SEC;  // with room for the sanitizers
  const unsigned rounds = qEnvironmentVariable("ORV_MUTATIONS", "100").toUInt();
  const unsigned first = qEnvironmentVariable("ORV_FIRST_MUTATION").toUInt();
  const base::testing::TemporaryFolder data;
  FillLabel(Document, data.Path());
  TzelCounter& counter = *Document.WidgetList().Find<TzelCounter>();
  counter.SetSaveToFile(true);
  counter.SetFilePath(PathOf("counter"));
  QFile::remove(PathOf("counter"));
  // A mutated path may be relative, so the test runs in a temporary folder.
  const base::ScopeGuard back([before = QDir::currentPath()] { QDir::setCurrent(before); });
  QDir::setCurrent(PathOf(""));
  TLabelEntries sound = AllEntries();
  Document.DoSave(sound);

  unsigned loaded = 0;
  for (unsigned seed = first; seed < first + rounds; ++seed) {
    SCOPED_TRACE(seed);
    TLabelEntries entries = sound;
    TMutator(seed, PathOf("written")).Mutate(entries);
    const std::clock_t before = std::clock();
    const auto document = NewDocument();
    if (document->DoLoad(entries) == kLoaded) ++loaded;
    document->GetDBConnections().Connect(true);
    TLabelEntries again = AllEntries();
    again.PreviewImage = "";
    document->DoSave(again);
    EXPECT_LT(std::clock() - before, kLongestRound);
    ASSERT_TRUE(QDir(PathOf("")).isEmpty());
  }
  // If hardly any file could be loaded, the mutations would only test the parser.
  EXPECT_GT(loaded, rounds / 2);
}

}  // namespace
}  // namespace orv::testing
