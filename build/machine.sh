# Sourced by play, test and .ci/run: what this machine needs, and a virtual screen.
# On Debian and its kin a root user gets what is missing; everybody else gets told what to install.

libraries_and_packages="
libicuuc.so      libicu-dev
libGL.so.1       libgl1
libX11.so.6      libx11-6
libXrandr.so.2   libxrandr2
libXinerama.so.1 libxinerama1
libXcursor.so.1  libxcursor1
libXi.so.6       libxi6"

fail() {
    echo "$*" >&2
    exit 1
}

install_packages() {
    if [ "$(id -u)" = 0 ] && command -v apt-get >/dev/null; then
        echo "Installing $*"
        { apt-get update -qq && DEBIAN_FRONTEND=noninteractive apt-get install -yqq --no-install-recommends "$@"; } >/dev/null ||
            fail "Could not install: $*"
    else
        fail "Please install these packages (names as on Debian): $*"
    fi
}

require_machine() {
    if [ "$(uname)" = Linux ]; then
        local known missing=() library package
        known=$(PATH=$PATH:/sbin:/usr/sbin ldconfig -p)
        while read -r library package; do
            [ -z "$library" ] || [[ $known == *"$library"* ]] || missing+=("$package")
        done <<<"$libraries_and_packages"
        [[ $known == *libGLX_mesa* || $known == *libGLX_nvidia* ]] || missing+=(libgl1-mesa-dri libglx-mesa0)
        [ ${#missing[@]} = 0 ] || install_packages "${missing[@]}"
    fi
    command -v dotnet >/dev/null || install_packages dotnet-sdk-10.0
    dotnet --list-sdks | grep -q '^1[0-9]\.' || fail "The .NET SDK 10 or later is needed."
}

# Starts a screen that nobody sees, and makes it the display of this script. It ends with the script.
use_virtual_screen() {
    [ "$(uname)" = Linux ] || return 0
    command -v Xvfb >/dev/null || install_packages xvfb
    local number
    number=$(mktemp)
    # In a session of its own: Ctrl+C is for the program on it. Without -noreset it starts anew whenever the last
    # window closes, and refuses the next one meanwhile. Should it get stuck, whoever reads this script's output doesn't wait for it.
    setsid Xvfb -displayfd 3 -screen 0 1920x1080x24 -nolisten tcp -noreset 3>"$number" &>/dev/null &
    virtual_screen=$!
    trap 'kill "$virtual_screen" 2>/dev/null' EXIT
    for _ in $(seq 100); do
        [ -s "$number" ] && break
        sleep 0.05
    done
    [ -s "$number" ] || fail "The virtual screen did not start."
    export DISPLAY=:$(<"$number") LIBGL_ALWAYS_SOFTWARE=1
    unset WAYLAND_DISPLAY
    rm "$number"
}

# Says nothing unless it fails.
build() {
    local output
    output=$(dotnet build "$@" -v q --nologo -tl:off 2>&1) || fail "$output"
}

# The same, unless nothing below the folder has changed since: even then the build system would take seconds to find that out.
build_changed() {
    local sources=$1 stamp=$1/.built
    shift
    if [ -f "$stamp" ] && [ -z "$(find "$sources" "$sources"/../Directory.* \( -name bin -o -name obj \) -prune -o -newer "$stamp" ! -path "$sources" -print -quit)" ]; then
        return
    fi
    if [ -f "$stamp" ]; then echo "Building what has changed."; else echo "Building the game. The first time takes a minute or two."; fi
    touch "$stamp.begun"
    build "$@"
    mv "$stamp.begun" "$stamp"
}
