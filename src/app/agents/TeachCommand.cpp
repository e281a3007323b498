#include <algorithm>
#include <iostream>

#include "agent/KnowledgeFile.h"
#include "app/CommandLine.h"
#include "app/Commands.h"
#include "app/agents/Sparring.h"
#include "engine/base/Format.h"
#include "engine/formats/Zip.h"
#include "engine/storage/Files.h"
#include "engine/storage/Resources.h"

namespace {

/// An agent watches tiebreaks until it knows this many cases, which take about 60 KB.
constexpr std::size_t CasesLearned = 2800;

/// After a long last tiebreak it forgets what goes beyond this, so that each file stays below 64 KB.
constexpr std::size_t MostCases = 3100;

/// A teacher plays against its own grade, as its pupil will, but never against a lower grade than this.
constexpr int LeastSparringGrade = 3;
constexpr int DefaultKnowledgeGrade = 2;

/// Each pupil watches tiebreaks with seeds of its own, so that a change to one teacher leaves the other pupils' files
/// as they are.
constexpr std::int32_t FirstSeed = 1'000'000, SeedsPerPupil = 1'000;

void Shorten(engine::Bytes& file) {
    using namespace ACAgent::KnowledgeFile;
    if (file.size() <= SizeFor(MostCases)) return;
    file.resize(SizeFor(MostCases));
    Header::Count.Put(file, MostCases);
}

/// Marks all cases as inherited, so that whatever an agent learns itself counts for more.
engine::Bytes AsInherited(engine::Bytes file) {
    using namespace ACAgent::KnowledgeFile;
    Header::Age.Put(file, 0);
    for (std::size_t entry = Header::Size; entry < file.size(); entry += Entry::Size) {
        Entry::Lesson.Put(std::span(file).subspan(entry), ACAgent::Case::Inherited);
    }
    return file;
}

/// Makes the files of the built-in knowledge, which are the same every time, byte for byte.
class School {
public:
    explicit School(std::string folder) : _folder(std::move(folder)) {}

    void TeachAll() {
        for (const TeacherStyle& style : Teachers::Styles) {
            for (int grade = 0; grade < std::ssize(Teachers::Grades); ++grade) {
                const engine::Bytes knowledge =
                    LearnFrom(Teachers::Of(style, grade), std::max(grade, LeastSparringGrade));
                Write(engine::Format("styles/{0}{1}", style.Name, grade), knowledge);
                if (style.Name == Teachers::Allround.Name && grade == DefaultKnowledgeGrade) {
                    Write("defaultKnowledge", knowledge);
                }
            }
        }
        Write("CoachData", LearnFrom(Teachers::Coach, LeastSparringGrade));
        Write("assistantKnowledge", engine::Zip::Compress(LearnFrom(Teachers::Assistant, LeastSparringGrade)));
    }

    const HeadlessMatches& Matches() const { return _sparring.Matches(); }

private:
    engine::Bytes LearnFrom(const TeacherManner& teacher, int sparringGrade) {
        AI::KnowledgeData pupil;
        const Contestant watched = Contestant::Scripted(teacher).WatchedBy(pupil);
        const TeacherManner baseliner = Teachers::Of(Teachers::Baseliner, sparringGrade);
        Sparring::Team opponents = Sparring::TeachersOf(sparringGrade);
        opponents.insert(opponents.end(), 2, Contestant::Scripted(Teachers::StandingDeep(baseliner)));
        opponents.insert(opponents.end(), 2, Contestant::Scripted(Teachers::PlayingShort(baseliner)));
        opponents.push_back(Contestant::Scripted(Teachers::StandingDeep(Teachers::PlayingShort(baseliner))));

        std::int32_t seed = FirstSeed + SeedsPerPupil * _pupils++;
        for (; pupil.Primary.size() < ACAgent::KnowledgeFile::SizeFor(CasesLearned); ++seed) {
            _sparring.Play({watched}, {opponents[seed % opponents.size()]}, 1, seed);
        }
        Shorten(pupil.Primary);
        return AsInherited(pupil.Primary);
    }

    void Write(const std::string& name, const engine::Bytes& knowledge) const {
        engine::Files::Write(_folder + "/" + name + ".ack", knowledge);
        std::cout << name << ": " << knowledge.size() << " bytes" << std::endl;
    }

    std::string _folder;
    Sparring _sparring;
    std::int32_t _pupils = 0;
};

int Teach(const CommandLine& commandLine) {
    School school(commandLine.Text("--out", engine::Resources::Root() + "/agents"));
    school.TeachAll();
    std::cout << school.Matches().Summary().DescribeFaults();
    return school.Matches().ExitCode();
}

const Command teachCommand{"--teach", "makes the agents' built-in knowledge anew (--out FOLDER)", Teach};

}  // namespace
