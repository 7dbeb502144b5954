# What `run` and `test` share: get the packages, then build.

# Installs what cmake/packages.txt names and this machine lacks. Asks for nothing when all is there.
install_packages() {
    local missing
    missing=$(comm -23 <(sort cmake/packages.txt) \
        <(dpkg-query -W -f '${db:Status-Status} ${Package}\n' | sed -n 's/^installed //p' | sort))
    [ -n "$missing" ] || return 0
    echo "Installing what is missing:" $missing
    local root=()
    if [ "$(id -u)" != 0 ]; then
        command -v sudo >/dev/null || { echo "This needs root: install them yourself, then start again." >&2; exit 1; }
        root=(sudo)
    fi
    local log
    log=$(mktemp)
    if ! { "${root[@]}" apt-get update -q &&
           "${root[@]}" env DEBIAN_FRONTEND=noninteractive apt-get install -qy --no-install-recommends $missing; } \
           >"$log" 2>&1 </dev/null; then
        cat "$log" >&2
        echo "The packages could not be installed." >&2
        exit 1
    fi
    rm "$log"
}

# build FOLDER TARGET [CMAKE OPTIONS]
build() {
    local folder=$1 target=$2
    shift 2
    if ! grep -qsxF "CMAKE_HOME_DIRECTORY:INTERNAL=$PWD" "$folder/CMakeCache.txt"; then
        echo "Building into $folder: the first time takes a few minutes."
        set -- --fresh "$@" # a house that was moved has that of its old place
    fi
    cmake -G Ninja -B "$folder" "$@" >"$folder.log" 2>&1 || { cat "$folder.log" >&2; exit 1; }
    rm "$folder.log"
    cmake --build "$folder" --target "$target" || { echo "The build failed." >&2; exit 1; }
}
